/*
 * Wraps member functions of MakerAnalytics in constant function objects, so that callers need
 * neither the service object nor a null check. A call fetches the service from DeviceServices each
 * time and forwards its arguments, or returns NotAvailable while that pointer is null.
 */
#pragma once

#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/OutsideServices.hpp"

// Shortcuts to our own analytics, for example GameAnalytics::traceLevelUp(7). MakerAnalytics declares the parameters.
namespace talvora::GameAnalytics {

constexpr int NotAvailable = -1;  // returned if the device has no analytics; 0 is success

template <class... Args>
struct Call {
  int (MakerAnalytics::*Method)(Args...);

  int operator()(Args... args) const {
    MakerAnalytics* analytics = DeviceServices::Instance().Maker.get();
    return analytics ? (analytics->*Method)(args...) : NotAvailable;
  }
};
// Deduces Args from the signature of the member function, so the constants below name only the
// function and follow a changed parameter list without edits here.
template <class... Args>
Call(int (MakerAnalytics::*)(Args...)) -> Call<Args...>;

inline constexpr Call initializeSdk{&MakerAnalytics::initializeSdk};
inline constexpr Call setUserId{&MakerAnalytics::setUserId};
inline constexpr Call traceActivation{&MakerAnalytics::traceActivation};
inline constexpr Call traceDeactivation{&MakerAnalytics::traceDeactivation};
inline constexpr Call traceFriendCount{&MakerAnalytics::traceFriendCount};
inline constexpr Call tracePurchase{&MakerAnalytics::tracePurchase};
inline constexpr Call traceMoneyAcquisition{&MakerAnalytics::traceMoneyAcquisition};
inline constexpr Call traceMoneyConsumption{&MakerAnalytics::traceMoneyConsumption};
inline constexpr Call traceLevelUp{&MakerAnalytics::traceLevelUp};

}  // namespace talvora::GameAnalytics
