#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "peers/cloud/library/core/Export.hpp"
#include "peers/cloud/library/core/Records.hpp"

namespace localcloud {

class Service;

// How to answer the next request.
enum class Outcome { Usual, Fails, Late, OnOtherThread, AtOnce };

// Work to do in Application_Update.
struct Job {
  std::weak_ptr<Service> owner;  // if it's deleted, the job is dropped
  std::function<void()> run;
  int updatesLeft = 1;
  bool onOtherThread = false;
};

// The account that an access token belongs to.
struct Grant {
  std::string account;
  std::int64_t expires = 0;
};

// A connection between players, called a flow. Only the participants can join it.
struct FlowRoom {
  std::vector<Participant> participants;
  std::int64_t expires = 0;
};

// Shows or hides the ad feed or video with the name `placement`. Position and size are fractions of the screen, from
// the top left corner.
using Presenter = void (*)(Chars placement, Bool shown, Bool isVideo, float x, float y, float width, float height);

// Simulates the cloud's servers and stores their data. All sessions of the process share it.
class Cloud {
 public:
  Store store;
  Samples samples;
  std::map<std::string, Grant> grants;
  std::map<std::string, FlowRoom> flows;
  std::vector<std::shared_ptr<void>> keptUntilDestroy;

  Outcome nextOutcome = Outcome::Usual;
  std::set<Int> suspended;  // the games that are paused, by device
  bool logsItself = false;
  void (*logger)(Chars) = nullptr;
  std::int64_t (*clock)() = nullptr;
  Int (*deviceSource)() = nullptr;
  Presenter presenter = nullptr;

  // Loads the store from the folder. Save writes to the same folder.
  void Open(const std::string& folder);
  void Save();
  const std::string& Folder() const { return folder_; }

  // Returns the number of the device whose game is calling. Several games can share the cloud.
  Int Device() const { return deviceSource ? deviceSource() : 0; }
  std::int64_t Now() const;
  std::int64_t TimeAfter(std::uint64_t seconds) const;  // limits the seconds to avoid an overflow
  std::string NewId(const std::string& kind) { return kind + "-" + std::to_string(++store.lastNumber); }

  // Adds a line to the journal. Never pass secrets, because the logger receives it too.
  void Log(std::string line, const TextMap& details = {});
  Texts Journal() const { return {journal_.begin(), journal_.end()}; }

  void Queue(Job job) { jobs_.push_back(std::move(job)); }
  std::vector<Job> RemoveDueJobs();  // only those of the calling game

  void Register(const std::shared_ptr<Service>& service);
  // Returns all existing services of type T, oldest first.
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
bool WriteFile(const std::string& path, const std::string& bytes);  // never leaves a partly written file

}  // namespace localcloud
