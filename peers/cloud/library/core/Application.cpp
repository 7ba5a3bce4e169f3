/*
 * Provides the exported entry points for starting, updating and stopping the cloud, and the extra
 * ones that control it in tests. Most entries change or log something in the single Cloud object.
 * Answers to requests wait there as jobs until Application_Update, called by the game, runs those
 * due for the current device. State is saved after such a batch and before the cloud is destroyed.
 */
#include <thread>
#include <utility>

#include "peers/cloud/library/core/Json.hpp"
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

namespace {

struct Version {
  Int major = 0, minor = 0, revision = 0, hotfix = 0;
  std::string text;
};

// The combined version number is 1 * 10000 + 4 * 100 + 2 = 10402, so minor and revision must stay
// below 100. The hotfix isn't part of it. The version getters hand out the addresses of these
// objects, not copies.
Version sdkVersion{1, 4, 2, 0, "1.4.2"}, engineVersion{1, 0, 0, 0, "1.0.0"};

// Runs one job under the library lock. A job whose service is already gone is skipped.
void RunJob(const Job& job) {
  const std::lock_guard lock(LibraryLock());
  // Declared after the lock, so if this is the last reference, the service is destroyed while the
  // library is still locked.
  const auto owner = job.owner.lock();  // keeps the service alive if a handler deletes it
  try {
    if (owner) job.run();
  } catch (const std::exception& error) {
    // The exception must end here: leaving the thread function or the noexcept Application_Update
    // would terminate the program.
    TheCloud().Log(std::string("answer failed: ") + error.what());
  }
}

void Destroy() {
  // Has to come first, because the new Cloud has no folder and couldn't save anything.
  TheCloud().Save();
  // The old state lives until the end of this function. Whatever its destructors call then already
  // finds the new, empty cloud.
  const Cloud old = std::exchange(TheCloud(), {});
}

void InitializeWithPath(const Text& path) {
  if (!path.starts_with('/')) throw Refusal(Refusal::Argument, "The path must be absolute.", "absolutePath");
  TheCloud().Open(path);
}

}  // namespace

// Doesn't use ENTRY, which would lock the library while the jobs run. Each job locks it itself, sometimes on another
// thread.
EXPORTED void Application_Update() noexcept {
  // Can be unlocked early, which a lock_guard can't.
  std::unique_lock lock(LibraryLock());
  // The due jobs leave the queue before they run, so a job can queue new ones without disturbing
  // this loop.
  const std::vector<Job> due = TheCloud().RemoveDueJobs();
  if (due.empty()) return;
  lock.unlock();
  // Jobs run one after another, as each thread is joined before the next job starts. With the
  // library still locked, a job on another thread would wait for the lock while this thread waits
  // for the job.
  for (const Job& job : due) job.onOtherThread ? std::thread(RunJob, job).join() : RunJob(job);
  lock.lock();
  // Saves what the jobs changed. If one of them destroyed the cloud, the new one has no folder and
  // nothing is written.
  TheCloud().Save();
}

// clang-format off
ENTRY(Int, MorvaleSdkMajor_get, (), sdkVersion.major)
ENTRY(Int, MorvaleSdkMinor_get, (), sdkVersion.minor)
ENTRY(Int, MorvaleSdkRevision_get, (), sdkVersion.revision)
ENTRY(Int, MorvaleSdkHotfix_get, (), sdkVersion.hotfix)
ENTRY(Int, MorvaleSdkVersion_get, (), sdkVersion.major * 10000 + sdkVersion.minor * 100 + sdkVersion.revision)
ENTRY(Version*, SdkVersion_get, (), &sdkVersion)
ENTRY(Version*, EngineVersion_get, (), &engineVersion)

ENTRY(Version*, new_Version, (), New<Version>())
DELETER(delete_Version)
FIELD(Int, Version_Major, Version, major)
FIELD(Int, Version_Minor, Version, minor)
FIELD(Int, Version_Revision, Version, revision)
FIELD(Int, Version_Hotfix, Version, hotfix)
TEXT_FIELD(Version_String, Version, text)

ENTRY(void*, new_Application, (), New<char>())
DELETER(delete_Application)
ENTRY(char*, Application_ServerProduction_get, (), NewText("local://production"))
ENTRY(char*, Application_ServerStaging_get, (), NewText("local://staging"))
ENTRY(char*, Application_ServerDevelopment_get, (), NewText("local://development"))
ENTRY(void, Application_SetRequestTimeout, (Int millis), TheCloud().Log("timeout " + std::to_string(millis)))
ENTRY(void, Application_OverwriteServiceConfiguration, (Chars name, Chars url, TextMap* parameters),
      At(parameters), TheCloud().Log("service " + Text(name) + " " + Text(url)))
ENTRY(void, Application_Initialize_0, (Chars publisher, Chars product),
      TheCloud().Log("initialize " + Text(publisher) + " " + Text(product)))
ENTRY(void, Application_Initialize_1, (Chars publisher), TheCloud().Log("initialize " + Text(publisher)))
ENTRY(void, Application_Initialize_2, (), TheCloud().Log("initialize"))
ENTRY(void, Application_InitializeWithPath_0, (Chars path), InitializeWithPath(path))
ENTRY(void, Application_InitializeWithPath_1, (), TheCloud().Log("initialize"))
ENTRY(void, Application_Activate, (), TheCloud().suspended.erase(TheCloud().Device()), TheCloud().Log("activate"))
ENTRY(void, Application_Suspend, (), TheCloud().suspended.insert(TheCloud().Device()), TheCloud().Log("suspend"))
ENTRY(void, Application_Destroy, (), Destroy())
ENTRY(void, Application_UrlOpened_0, (Chars url, Chars source),
      TheCloud().Log("url " + Text(url) + " " + Text(source)))
ENTRY(void, Application_UrlOpened_1, (Chars url), TheCloud().Log("url " + Text(url)))
ENTRY(void, Application_SetLogger, (void (*logger)(Chars)), TheCloud().logger = logger)
ENTRY(void, Application_EnableInternalLogger, (), TheCloud().logsItself = true)
ENTRY(void, Application_DisableInternalLogger, (), TheCloud().logsItself = false)

// The partner's real library doesn't have these functions. LocalCloud and tests use them to control this replacement.
ENTRY(void, LocalCloud_SetClock, (std::int64_t (*clock)()), TheCloud().clock = clock)
ENTRY(void, LocalCloud_SetDeviceSource, (Int (*source)()), TheCloud().deviceSource = source)
ENTRY(void, LocalCloud_SetSamples, (Chars json), TheCloud().samples = FromJson<Samples>(Text(json)))
ENTRY(void, LocalCloud_SetNextOutcome, (Outcome outcome), TheCloud().nextOutcome = outcome)
ENTRY(void, LocalCloud_SetPresenter, (Presenter presenter), TheCloud().presenter = presenter)
ENTRY(Texts*, LocalCloud_GetJournal, (), NewCopy(TheCloud().Journal()))
ENTRY(Int, LocalCloud_CountObjects, (), CountUndeletedObjects())
// clang-format on

}  // namespace localcloud
