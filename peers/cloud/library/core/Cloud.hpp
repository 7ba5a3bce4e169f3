#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "peers/cloud/library/core/Export.hpp"
#include "peers/cloud/library/core/Records.hpp"

namespace localcloud {

class Service;

// How the next request is answered.
enum class Outcome { Usual, Fails, Late, OnOtherThread, AtOnce };

// Work that waits for Application_Update.
struct Job {
  std::weak_ptr<Service> owner;  // the job goes with it
  std::function<void()> run;
  int updatesLeft = 1;
  bool onOtherThread = false;
};

// An access token as the cloud knows it.
struct Grant {
  std::string account;
  std::int64_t expires = 0;
};

// The group of players that a flow id stands for.
struct FlowRoom {
  std::vector<Participant> participants;
  std::int64_t expires = 0;
};

// Draws a placement for the library, which can't: a rectangle in fractions of the screen, from its top left.
using Presenter = void (*)(Chars placement, Bool shown, Bool isVideo, float x, float y, float width, float height);

// The servers and this device's side of them in one: all sessions of the process meet here.
class Cloud {
 public:
  Store store;
  Samples samples;
  std::map<std::string, Grant> grants;
  std::map<std::string, FlowRoom> flows;
  std::vector<std::shared_ptr<void>> keptForTheRun;

  Outcome nextOutcome = Outcome::Usual;
  std::set<Int> suspended;  // devices
  bool logsItself = false;
  void (*logger)(Chars) = nullptr;
  std::int64_t (*clock)() = nullptr;
  Int (*deviceSource)() = nullptr;
  Presenter presenter = nullptr;

  // Reads the store from the folder, and writes it there from now on.
  void Open(const std::string& folder);
  void Save();
  const std::string& Folder() const { return folder_; }

  // Whose call this is, where several games run in the process. Each pumps and suspends only its own services.
  Int Device() const { return deviceSource ? deviceSource() : 0; }
  std::int64_t Now() const;
  std::int64_t After(std::uint64_t seconds) const;  // stays within the clock's range
  std::string NewId(const std::string& kind) { return kind + "-" + std::to_string(++store.lastNumber); }

  // Writes down what the servers were told. Never a secret: the logger hears it too.
  void Note(std::string line, const TextMap& details = {});
  Texts Journal() const { return {journal_.begin(), journal_.end()}; }

  void Queue(Job job) { jobs_.push_back(std::move(job)); }
  std::vector<Job> TakeDueJobs();  // of this device

  void Enlist(const std::shared_ptr<Service>& service);
  // The living services of a class, the oldest first.
  template <class T>
  std::vector<std::shared_ptr<T>> All() const {
    std::vector<std::shared_ptr<T>> all;
    for (const auto& each : services_) {
      if (auto service = std::dynamic_pointer_cast<T>(each.lock())) all.push_back(std::move(service));
    }
    return all;
  }

 private:
  std::string folder_, saved_;
  std::deque<std::string> journal_;
  std::vector<Job> jobs_;
  std::vector<std::weak_ptr<Service>> services_;
};

Cloud& TheCloud();

std::optional<std::string> ReadFile(const std::string& path);
bool WriteFile(const std::string& path, const std::string& bytes);  // all or nothing

}  // namespace localcloud
