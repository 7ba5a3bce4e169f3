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

// Brings the design tables and map layouts up to date when the player enters play: what the server confirms comes from
// the cache, the rest is downloaded. Then everything is loaded into MasterData.
class MasterDataManager : public SceneSingleton<MasterDataManager> {
 public:
  // Hears once how the run ended: true when the data are ready. A run that fails also raises the transport's error,
  // which stops the game and offers a restart.
  using Completion = Action<bool>;

  // Starts over, dropping a run that is under way with its completion.
  void Init(Completion onComplete);
  // Drops a run that is under way.
  void Clear();
  bool isReady() const { return isReady_; }

  // For the loading screen.
  std::int32_t TotalMasterDataCount = 0, CurrMasterDataCount = 0;
  std::int32_t TotalMapDataCount = 0, CurrMapDataCount = 0;

  std::int32_t RetryCount = 3;  // attempts for each request
  float RetrySeconds = 1;       // between them

 private:
  struct Piece;
  struct Failure;
  using Message = std::shared_ptr<XDR::IMessage>;

  Routine Run(Completion onComplete);
  Routine LoadTables();
  Routine LoadLayouts();
  Routine Fetch(std::int32_t& progress);
  // Files are read and written on another thread, so that the loading screen keeps moving. Nobody else touches what the
  // action uses.
  Routine WaitForActionAsAsync(std::function<void()> action);
  Routine Validate(std::int32_t& progress);
  Routine Download(std::int32_t& progress);
  Routine Load(std::int32_t& progress);
  // Fills the answer, or throws a Failure after the last attempt.
  Routine Ask(Message request, Message& answer);

  bool isReady_ = false;
  std::shared_ptr<std::vector<Piece>> pieces_;  // the tables, and after them the layouts
  std::size_t nextDownload_ = 0;
  std::exception_ptr failedDownload_;
};

}  // namespace talvora
