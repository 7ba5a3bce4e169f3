/*
 * Turns a character's id and mood into a portrait: the table row found for the id decides whether
 * the image is active at all, and the face selects one of that row's sprite names.
 */
#include "client/ui/home/quests/Portraits.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"

namespace talvora {
namespace {

const std::string& PortraitOf(const DungeonTables::Npc& npc, NpcFace face) {
  switch (face) {
    case NpcFace::ThankYou:
      return npc.GetResourceRecationThankYou();
    case NpcFace::Fuming:
      return npc.GetResourceRecationAngry();
    case NpcFace::Sad:
      return npc.GetResourceRecationSad();
    default:
      return npc.GetResourceRecationDefault();
  }
}

}  // namespace

void ShowPortrait(Image& image, std::int32_t npcId, NpcFace face) {
  const auto npc = DungeonRows().GetNpc(npcId);
  // Set on both outcomes, so an image hidden by an unknown id reappears with the next known one.
  image.object().setActive(static_cast<bool>(npc));
  if (npc) ImageExtension::ChangeSprite(image, PortraitOf(*npc, face), true);
}

}  // namespace talvora
