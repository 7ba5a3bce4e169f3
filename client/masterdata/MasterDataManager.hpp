#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

namespace XDR {
class IMessage;
}

// Updates the master tables and map layouts when the player enters the game: reads up-to-date ones from the cache and
// downloads the others. Then loads them all into MasterData.
class MasterDataManager : public SceneSingleton<MasterDataManager> {
 public:
  // Called once at the end, with true if everything is loaded. After a failure, NetworkManager also reports the error,
  // which stops the game and offers a restart.
  using Completion = Action<bool>;

  // Starts loading. Cancels a previous run, whose callback is never called.
  void Init(Completion onComplete);
  // Stops loading. The callback that was passed to Init() is never called.
  void Clear();
  bool isReady() const { return isReady_; }

  // The progress, for the loading screen.
  std::int32_t TotalMasterDataCount = 0, CurrMasterDataCount = 0;
  std::int32_t TotalMapDataCount = 0, CurrMapDataCount = 0;

  std::int32_t RetryCount = 3;  // for each request
  float RetrySeconds = 1;       // between attempts

 private:
  struct Piece;
  struct Failure;
  using Message = std::shared_ptr<XDR::IMessage>;

  Routine Run(Completion onComplete);
  Routine LoadTables();
  Routine LoadLayouts();
  Routine Fetch(std::int32_t& progress);
  // Runs the action on another thread, so that the loading screen keeps moving. Don't use the action's data until it
  // ends.
  Routine WaitForActionAsAsync(std::function<void()> action);
  Routine Validate(std::int32_t& progress);
  Routine Download(std::int32_t& progress);
  Routine Load(std::int32_t& progress);
  // Sends a request and stores the response in `answer`. Throws a Failure after the last attempt.
  Routine Ask(Message request, Message& answer);

  bool isReady_ = false;
  std::shared_ptr<std::vector<Piece>> pieces_;  // the tables, and once they are loaded, the layouts
  std::size_t nextDownload_ = 0;
  std::exception_ptr failedDownload_;
};

}  // namespace talvora
