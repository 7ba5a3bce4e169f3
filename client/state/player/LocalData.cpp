/*
 * Tracks how many of each building the player may have and whether one can be built now, and
 * updates the new mark when either changes. Init first loads the stored records and then compares
 * them with the current tables and level, so changes since the last session count too. Each level
 * change repeats the comparison. The result is saved as Base64 records in the preferences, next to
 * the id of the member they belong to.
 */
#include "client/state/player/LocalData.hpp"

#include <openssl/evp.h>

#include <algorithm>
#include <array>
#include <optional>
#include <sstream>

#include "client/state/player/PlayerState.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* KeyBuildingData = "BuildingData";
constexpr const char* KeyBuildingDataMember = "BuildingDataMember";  // member id of the player who owns the data
constexpr char Separator = '|';

// The stored form of a building: these fields in this order, little-endian.
struct StoredBuilding {
  std::int32_t BuildingId = 0;
  std::int32_t LimitCount = 0;
  bool IsBuild = false, IsNew = false;
};
using StoredBytes = std::array<unsigned char, 10>;
// Base64 writes 4 characters for each started group of 3 bytes, so 10 bytes take 4 groups, or 16
// characters, the last two of them padding.
constexpr std::size_t TextSize = 16;  // length of StoredBytes in Base64

std::string Write(const StoredBuilding& building) {
  StoredBytes bytes{};
  for (std::size_t i = 0; i < 4; ++i) {
    // The lowest byte comes first: id 258 is stored as 2, 1, 0, 0. Read must mirror this order.
    bytes[i] = static_cast<unsigned char>(static_cast<std::uint32_t>(building.BuildingId) >> 8 * i);
    bytes[4 + i] = static_cast<unsigned char>(static_cast<std::uint32_t>(building.LimitCount) >> 8 * i);
  }
  bytes[8] = building.IsBuild;
  bytes[9] = building.IsNew;
  // EVP_EncodeBlock also writes a terminating zero, which needs the extra byte and is left out of
  // the returned string.
  std::array<unsigned char, TextSize + 1> text{};
  EVP_EncodeBlock(text.data(), bytes.data(), static_cast<int>(bytes.size()));
  return {text.begin(), text.end() - 1};
}

// Returns empty if the text isn't a valid record.
std::optional<StoredBuilding> Read(const std::string& text) {
  std::array<unsigned char, TextSize> bytes{};
  if (text.size() != TextSize) return {};
  // Decoding 16 characters writes 12 bytes, as padding comes out as zeros. Just the first 10 are
  // used below.
  if (EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()), TextSize) < 0) return {};
  const auto number = [&](std::size_t at) {
    std::uint32_t value = 0;
    for (std::size_t i = 0; i < 4; ++i) value |= std::uint32_t{bytes[at + i]} << 8 * i;
    return static_cast<std::int32_t>(value);
  };
  return StoredBuilding{number(0), number(4), bytes[8] != 0, bytes[9] != 0};
}

bool CanBuild(const BuildingRow& row) { return row.IsBuild() == BuildingRow::BuildResult::Success; }

std::int32_t LimitOf(const BuildingRow& row) {
  return BuildingRows().GetUnlockLimitCount(row.BuildingId, Self().Level());
}

}  // namespace

// Raises both signals even if the mark stays the same. It doesn't save, so the callers here do
// that once after their loop.
void LocalData::Building::SetIsNew(bool isNew) {
  isNew_ = isNew;
  OnChangeNew(isNew);
  LocalData::Instance().OnChangeBuildingNew();
}

std::string LocalData::Building::ToString() const {
  return formatText("[Building] {0} LimitCount : {1} IsBuild : {2} IsNew : {3}", MasterDataBuilding->BuildingId,
                    LimitCount, IsBuild, isNew_);
}

void LocalData::Building::UpdateAvailability() {
  // An unchanged building keeps its mark, so a stored mark lasts until the player has seen it.
  if (const bool canBuild = CanBuild(*MasterDataBuilding); canBuild != IsBuild) {
    IsBuild = canBuild;
    SetIsNew(canBuild);
  }
  // Checked second, so the limit decides if both values changed. Going from 2 to 3 marks the
  // building as new, and from 3 to 2 clears the mark.
  if (const std::int32_t limit = LimitOf(*MasterDataBuilding); limit != LimitCount) {
    const bool isMore = limit > LimitCount;
    // Set before SetIsNew, so that listeners read the new limit.
    LimitCount = limit;
    SetIsNew(isMore);
  }
}

void LocalData::Init() {
  LoadBuildingData();
  SetBuildingData();
  Self().OnChangeLevel.Add(Action<std::int32_t>::of<&LocalData::OnChangePlayerLevel>(this));
}

void LocalData::LoadBuildingData() {
  buildings_.Clear();
  isLoaded_ = true;
  Preferences& preferences = App::current().preferences();
  const std::string member = std::to_string(Self().MemberId);
  // Data of another member is emptied. This must happen before the next line overwrites the stored
  // id. If no id is stored, the data counts as this player's.
  if (preferences.getText(KeyBuildingDataMember).value_or(member) != member) preferences.setText(KeyBuildingData, "");
  preferences.setText(KeyBuildingDataMember, member);
  std::istringstream pieces(preferences.getText(KeyBuildingData).value_or(""));
  for (std::string piece; std::getline(pieces, piece, Separator);) {
    // Skips pieces that can't be decoded and buildings that are no longer in the tables.
    const auto stored = Read(piece);
    const auto row = stored ? BuildingRows().GetBuildingData(stored->BuildingId) : nullptr;
    if (row)
      buildings_.Add(row->BuildingId,
                     std::make_shared<Building>(row, stored->LimitCount, stored->IsBuild, stored->IsNew));
  }
}

void LocalData::SetBuildingData() {
  for (const auto& [id, row] : BuildingRows().BuildingDatas()) {
    if (row->Active != 1) continue;
    // A building without a stored record is added as not new, so a first start with no data marks
    // nothing.
    if (const auto building = buildings_.Get(id))
      building->UpdateAvailability();
    else
      buildings_.Add(id, std::make_shared<Building>(row, LimitOf(*row), CanBuild(*row), false));
  }
  Save();
}

void LocalData::Save() const {
  if (!isLoaded_) return;
  // Each record ends with the separator, so two buildings give 2 * 17 = 34 characters. Base64
  // never contains '|', so splitting is unambiguous.
  std::string text;
  for (const auto& [id, building] : buildings_)
    text += Write({id, building->LimitCount, building->IsBuild, building->IsNew()}) + Separator;
  App::current().preferences().setTextAndSave(KeyBuildingData, text);
}

bool LocalData::IsBuildingDataNew() const {
  return std::any_of(buildings_.begin(), buildings_.end(), [](const auto& entry) { return entry.second->IsNew(); });
}

bool LocalData::IsBuildingDataNew(Shape shape) const {
  return std::any_of(buildings_.begin(), buildings_.end(), [&](const auto& entry) {
    return entry.second->IsNew() && entry.second->MasterDataBuilding->ShapeType() == shape;
  });
}

// Listeners run inside the loop, so they must not add or remove buildings.
void LocalData::DeactiveBuildingNew(Shape shape) {
  for (const auto& [id, building] : buildings_)
    if (building->IsNew() && building->MasterDataBuilding->ShapeType() == shape) building->SetIsNew(false);
  Save();
}

}  // namespace talvora
