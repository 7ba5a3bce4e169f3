/*
 * Keeps the built-in bundle and weak pointers to the opened ones, and searches them in the order
 * of opening, so built-in assets win. Asynchronous requests become jobs in a queue that step()
 * works off from the front, while callers watch the shared AssetRequest. Each bundle opened here
 * gets a finder that calls back into this object, so the object must stay at its address and
 * outlive the use of those bundles and of the scene builders.
 */
#include "engine/assets/Assets.hpp"

#include <algorithm>

#include "engine/assets/AssetPath.hpp"
#include "engine/assets/TemplateReader.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

namespace {

// Limits the work per frame, so that loading a big bundle doesn't interrupt the game.
constexpr int AssetsPerFrame = 32;

}  // namespace

Assets::Assets(const std::filesystem::path& builtIn)
    : builtIn_(builtIn.empty() ? nullptr : Bundle::open(builtIn, finder())) {
  if (!builtIn_) return;
  for (const std::string& name : builtIn_->assetNames()) namesByPath_[AssetPath::key(name)].push_back(name);
  open_.push_back(builtIn_);
}

Asset Assets::resource(std::string_view path, AssetKind kind) {
  // The caller's path has no extension, so only its case is changed. Names that differ only in
  // their extension share a key, and the kind picks among them.
  const auto found = namesByPath_.find(AssetPath::toLower(path));
  if (found == namesByPath_.end()) return {};
  for (const std::string& name : found->second) {
    if (kind == AssetKind::Any || builtIn_->kindOf(name) == kind) return builtIn_->load(name);
  }
  return {};
}

std::shared_ptr<Bundle> Assets::openBundle(const std::filesystem::path& file) {
  auto bundle = Bundle::open(file, finder());
  std::erase_if(open_, [](const auto& held) { return held.expired(); });
  if (bundle) open_.push_back(bundle);
  return bundle;
}

AssetRequestPtr Assets::openBundleAsync(const std::filesystem::path& file) { return start({.file = file}); }

AssetRequestPtr Assets::loadAsync(std::shared_ptr<Bundle> bundle, std::string_view name) {
  return start({.bundle = std::move(bundle), .names = {std::string(name)}});
}

AssetRequestPtr Assets::loadAllAsync(std::shared_ptr<Bundle> bundle, AssetKind kind) {
  std::vector<std::string> names;
  for (const std::string& name : bundle->assetNames()) {
    if (kind == AssetKind::Any || bundle->kindOf(name) == kind) names.push_back(name);
  }
  return start({.bundle = std::move(bundle), .names = std::move(names)});
}

Asset Assets::find(std::type_index type, std::string_view path) {
  const AssetKind kind = kindOf(type);
  for (std::size_t i = 0; i < open_.size(); ++i) {
    const auto bundle = open_[i].lock();
    if (Asset found = bundle ? bundle->find(kind, path) : Asset()) return found;
  }
  return {};
}

World::SceneBuilder Assets::scene(std::string_view name) {
  for (const auto& held : open_) {
    const auto bundle = held.lock();
    if (!bundle || std::ranges::count(bundle->sceneNames(), name) == 0) continue;
    // The captured pointer keeps the bundle open until the builder is gone, even if nobody else
    // holds it.
    return [this, bundle, name = std::string(name)](World& world) {
      TemplateReader reader(world, finder(),
                            [&](const OutlineError& error) { Log::warning("scene ", name, ", ", error.what()); });
      reader.readScene(Outline::parse(bundle->read(name).value_or("")));
    };
  }
  return nullptr;
}

AssetFinder Assets::finder() {
  return [this](std::type_index type, const std::string& path) { return find(type, path); };
}

void Assets::step() {
  // The budget is shared by all jobs, and opening a bundle costs one unit. 70 assets queued alone
  // take three steps, of 32, 32 and 6.
  for (int budget = AssetsPerFrame; budget > 0 && !jobs_.empty(); --budget) {
    Job& job = jobs_.front();
    AssetRequest& request = *job.request;
    if (!job.bundle) {
      request.bundle_ = openBundle(job.file);
    } else if (!request.isDone()) {
      if (Asset asset = job.bundle->load(job.names[request.done_])) request.assets_.push_back(std::move(asset));
    }
    // An asset that failed counts too, because done_ is also the index of the next name.
    if (!request.isDone()) ++request.done_;
    if (request.isDone()) jobs_.pop_front();
  }
}

AssetRequestPtr Assets::start(Job job) {
  job.request = std::make_shared<AssetRequest>();
  // A load of no assets has planned_ 0 and is complete at once, so it never enters the queue.
  if (job.bundle) job.request->planned_ = job.names.size();
  if (!job.request->isDone()) jobs_.push_back(job);
  return job.request;
}

}  // namespace talvora
