/*
 * Chooses the look of road and wall tiles from the four neighbouring cells. Refresh asks the map's
 * grid which neighbours have the same building ID. A road then shows one shape, rotated to fit,
 * while a wall shows its post and up to two wall pieces.
 */
#include "client/village/objects/LinkedDecorations.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/village/map/Map.hpp"

namespace talvora {

void LinkedDecoration::Init(BuildingState::BuildingPtr building) {
  VillageBuilding::Init(std::move(building));
  SetActiveSide(0);
}

void LinkedDecoration::SetMove() {
  VillageBuilding::SetMove();
  SetActiveSide(0);
}

void LinkedDecoration::SetActiveSide(std::size_t index) const {
  for (std::size_t side = 0; side < ImageSide.size(); ++side) ImageSide[side]->setActive(side == index);
}

bool LinkedDecoration::HasSameTileAt(std::int32_t dx, std::int32_t dz) const {
  const Building& record = *GameDataBuilding;
  // The record's Y is the grid's z, so dz is added to it.
  return Village::Map::Instance().Grid().GetCellBuildingId(record.X + dx, record.Y + dz) == record.BuildingId;
}

BuildingDecoRoad::Tile BuildingDecoRoad::TileFor(Sides same) {
  const auto [left, right, up, down] = same;
  const int count = left + right + up + down;
  if (count == 0) return {0, std::nullopt};
  // Also covers a single neighbour at the left or right. As straight roads end here and in the
  // next line, a count of 2 below is always a corner: left and up give {1, 0}.
  if (!up && !down) return {0, 90};
  if (!left && !right) return {0, 0};
  if (count == 2) return {1, left ? (up ? 0 : 270) : (up ? 90 : 180)};
  // The angle follows from the missing side: without down, the result is {2, 90}.
  if (count == 3) return {2, !down ? 90 : !up ? 270 : left ? 0 : 180};
  return {3, 0};
}

void BuildingDecoRoad::Refresh() {
  const Tile tile = TileFor({HasSameTileAt(-1, 0), HasSameTileAt(1, 0), HasSameTileAt(0, 1), HasSameTileAt(0, -1)});
  SetActiveSide(tile.Shape);
  if (tile.Angle) SetLocalEulerAngle(object(), {0, *tile.Angle, 0});
}

void BuildingDecoWall::Refresh() {
  const bool isSameRight = HasSameTileAt(1, 0);
  ImageSide.at(0)->setActive(true);
  ImageSide.at(1)->setActive(isSameRight);
  ImageSide.at(2)->setActive(HasSameTileAt(0, 1));
  // The post turns by 90 degrees when neither x neighbour matches, even if the tile stands alone.
  SetEulerAngle(*ImageSide[0], {0, isSameRight || HasSameTileAt(-1, 0) ? 0 : 90, 0});
}

}  // namespace talvora
