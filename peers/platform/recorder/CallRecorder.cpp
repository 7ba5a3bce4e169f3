#include "peers/platform/recorder/CallRecorder.hpp"

#include <sys/utsname.h>

#include <thread>

#include "client/sdk/device/DeviceServices.hpp"
#include "engine/base/Format.hpp"
#include "peers/platform/LocalFacebook.hpp"

namespace talvora {

CallRecorder& CallRecorder::Connect(LocalFacebook& facebook, const std::string& country) {
  const auto recorder = std::make_shared<CallRecorder>();
  recorder->facebook_ = facebook.Called.connect(
      {NoOwner, [&self = *recorder](const std::string& call) { self.Record("social " + call); }});
  DeviceServices& device = DeviceServices::Instance();
  device.Named = recorder;
  device.Tokens = recorder;
  device.Ads = recorder;
  device.Analytics = recorder;
  device.Maker = recorder;
  device.Notifications = recorder;

  HardwareFacts& hardware = device.Hardware;
  hardware.NetworkCountry = country;
  hardware.IpAddress = "127.0.0.1";
  hardware.ProcessorCount = std::thread::hardware_concurrency();
  if (utsname system{}; uname(&system) == 0) hardware.Processor = system.machine;
  return *recorder;
}

CallRecorder& CallRecorder::Instance() { return dynamic_cast<CallRecorder&>(*DeviceServices::Instance().Named); }

int CallRecorder::Record(std::string call) {
  Calls.push_back(std::move(call));
  return 0;
}

void CallRecorder::MeasurePurchase(const std::string& name, const Purchase& purchase) {
  std::string call =
      formatText("named {0} {1:0.00} {2} ref {3}", name, purchase.Revenue, purchase.Currency, purchase.AdvertiserRefId);
  for (const Purchase::Item& item : purchase.Items)
    call += formatText(", {0} {1} x {2:0.00} = {3:0.00}", item.Name, item.Quantity, item.UnitPrice, item.Revenue);
  Record(call);
}

void CallRecorder::TrackRevenue(const std::string& token, double revenue, const std::string& currency) {
  Record(formatText("token {0} {1:0.00} {2}", token, revenue, currency));
}

int CallRecorder::initializeSdk(const std::string&, const std::string&, const std::string&, bool) {
  Record("maker init");
  return InitializeResult;
}

int CallRecorder::tracePurchase(const std::string& itemCode, float payment, float unitCost, const std::string& currency,
                                int level) {
  return Record(
      formatText("maker purchase {0} {1:0.00} {2:0.00} {3} level {4}", itemCode, payment, unitCost, currency, level));
}

int CallRecorder::traceMoneyAcquisition(const std::string& usageCode, const std::string& type, double amount,
                                        int level) {
  return Record(formatText("maker acquired {0} {1} {2} level {3}", usageCode, type, amount, level));
}

int CallRecorder::traceMoneyConsumption(const std::string& usageCode, const std::string& type, double amount,
                                        int level) {
  return Record(formatText("maker consumed {0} {1} {2} level {3}", usageCode, type, amount, level));
}

int CallRecorder::Schedule(const Notification& notification) {
  Scheduled[notification.Id] = notification;
  return notification.Id;
}

void CallRecorder::ShowToast(const std::string& text, int) {
  Record("toast " + text);
  OnToast(text);
}

}  // namespace talvora
