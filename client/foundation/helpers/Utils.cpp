/*
 * Collects helpers for splitting and parsing text, weighted random choice, slow motion and
 * characters in the UI. The character functions share one path: a template is spawned under the
 * parent, SetUpNpc activates, turns and places it, and CreateNpc sets the scale last.
 */
#include "client/foundation/helpers/Utils.hpp"

#include "client/foundation/pools/InstanceUtils.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/input/Input.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {
namespace {

constexpr float NpcScale = 20, ShownNpcScale = 17;
constexpr Vec3 TowardsPlayer{0, 180, 0};
constexpr Colour SilhouetteColour{0.08f, 0.07f, 0.12f};

// Returns the length in bytes of a white space character at the start or end of the text, or 0.
std::size_t WhitespaceLength(std::string_view text, bool atEnd) {
  for (const std::string_view space : {" ", "\t", "\r", "\n", "\v", "\f", "\u00A0", "\u3000", "\uFEFF"}) {
    if (atEnd ? text.ends_with(space) : text.starts_with(space)) return space.size();
  }
  return 0;
}

// Changes the game's speed until this object is destroyed.
class SlowTime {
 public:
  SlowTime(World& world, float factor) : world_(world) { world.setTimeScale(factor); }
  ~SlowTime() {
    // The world may be gone before this object, hence the check. The speed returns to 1, not to
    // the value it had before.
    if (world_) world_->setTimeScale(1);
  }
  SlowTime(const SlowTime&) = delete;

 private:
  Ref<World> world_;
};

std::string GetNpcPath(std::string_view resourceName) { return "Character/NPC/" + std::string(resourceName); }

void SetUpNpc(Object& npc, Object& parent, Vec3 position, bool useSilhouette) {
  npc.setActive(true);
  for (const auto& component : npc.components()) {
    // Characters in the UI don't offer quests.
    if (component->type().name == "QuestNpc") component->setEnabled(false);
  }
  // Adds half a turn to the rotation that the character already has, rather than replacing it.
  npc.setLocalRotation(npc.localRotation() * fromEuler(TowardsPlayer));
  npc.setLocalPosition(position);
  // The character and all its descendants take over the parent's layer.
  npc.setLayerRecursively(parent.layer);
  auto* renderer = useSilhouette ? npc.getInChildren<MeshRenderer>() : nullptr;
  if (!renderer) return;
  Material& material = renderer->ownMaterial();
  material.shader = Shader::Unlit;
  // Without texture and lighting, only the flat colour remains, which makes the shape a
  // silhouette.
  material.texture = nullptr;
  material.colour = SilhouetteColour;
}

}  // namespace

// Keeps empty pieces: "a||b" gives "a", "" and "b". An empty text gives one empty string, not an
// empty list.
std::vector<std::string> Utils::StringToArray(std::string_view val) {
  std::vector<std::string> pieces;
  for (std::size_t end; (end = val.find(DATA_SPLITTER)) != std::string_view::npos; val.remove_prefix(end + 1)) {
    pieces.emplace_back(val.substr(0, end));
  }
  pieces.emplace_back(val);
  return pieces;
}

std::string Utils::ArrayToString(const std::vector<std::string>& array) {
  std::string text;
  for (const std::string& piece : array) text += piece + DATA_SPLITTER;
  // {"a", "", "b", ""} is first joined to "a||b||" and then cut to "a||b". If all strings are
  // empty, nothing but separators is found, npos + 1 wraps to 0, and the whole text is erased.
  text.erase(text.find_last_not_of(DATA_SPLITTER) + 1);
  return text;
}

std::string_view Utils::Trim(std::string_view text) {
  while (const std::size_t space = WhitespaceLength(text, false)) text.remove_prefix(space);
  while (const std::size_t space = WhitespaceLength(text, true)) text.remove_suffix(space);
  return text;
}

std::optional<Vec3> Utils::ToVector3(std::string_view text, char separator) {
  Vec3 vector(0);
  if (text.empty()) return vector;
  for (int i = 0; i < 3; ++i) {
    // The last number has no separator after it, so the search returns npos and the rest of the
    // text is used.
    const std::size_t length = std::min(text.find(separator), text.size());
    const auto number = parseNumber<float>(Trim(text.substr(0, length)));
    if (!number) return std::nullopt;
    vector[i] = *number;
    // Skips the number and its separator, but never more than is left.
    text.remove_prefix(std::min(length + 1, text.size()));
  }
  return vector;
}

std::string Utils::GetVersion() {
  const auto version = App::current().assets().resource<TextAsset>("version");
  // A line break at the end of the file must not become part of the version.
  return version ? std::string(Trim(version->text)) : "1.0.0";
}

bool Utils::IsMultiTouched() { return Input::current().touchCount() > 1; }

// Adds up the weights until the sum reaches the drawn number. With {30, 70} and a draw of 50, the
// first sum is too small and the second, at i = 1, is enough, which returns 2 - 1 - 1 = 0.
int Utils::RandPer(const std::vector<double>& percents) {
  const auto drawn = static_cast<double>(App::current().random().range(std::int64_t{0}, std::int64_t{100}));
  double sum = 0;
  for (std::size_t i = 0; i < percents.size(); ++i) {
    sum += percents[i];
    if (drawn <= sum) return static_cast<int>(percents.size() - 1 - i);
  }
  // Reached if the list is empty or the weights add up to less than the drawn number.
  return 0;
}

Routine Utils::MakeSlowTime(float slowFactor, float duration, std::function<void()> completeCallback) {
  {
    // The block ends before the callback is called, so the callback already runs at normal speed.
    const SlowTime slowed(World::current(), slowFactor);
    co_await forSeconds(duration);
  }
  if (completeCallback) completeCallback();
}

Object* Utils::CreateNpc(std::string_view path, Object& parent, Vec3 position, float scale, bool useSilhouette) {
  Object* npc = InstanceUtils::SpawnObject(path, &parent, false);
  if (!npc) return nullptr;
  SetUpNpc(*npc, parent, position, useSilhouette);
  npc->setLocalScale(Vec3(scale));
  return npc;
}

Object* Utils::CreateNpc(std::string_view resourceName, Object& parent, Vec3 position, bool useSilhouette) {
  return CreateNpc(GetNpcPath(resourceName), parent, position, NpcScale, useSilhouette);
}

void Utils::ShowNpcUIModelForUI(std::string_view resourceName, Ref<Object>& npcModel, Object& parent, Vec3 position,
                                bool useSilhouette) {
  if (npcModel) npcModel->destroy();
  npcModel = CreateNpc(GetNpcPath(resourceName), parent, position, ShownNpcScale, useSilhouette);
  if (npcModel) npcModel->setLocalRotation(fromEuler(TowardsPlayer));  // overrides the template's own rotation
}

// If the model isn't destroyed, it stays in `npcModel`, hidden, until ShowNpcUIModelForUI replaces
// it.
void Utils::HideNpcModelForUI(Ref<Object>& npcModel, bool isDestroy) {
  if (!npcModel) return;
  npcModel->setActive(false);
  if (!isDestroy) return;
  npcModel->destroy();
  npcModel = nullptr;
}

}  // namespace talvora
