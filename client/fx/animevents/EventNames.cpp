// The names of effects and sounds for the event editor. They match the names of the asset files, including
// misspellings.
#include "client/foundation/sound/SoundClip.hpp"
#include "client/fx/animevents/EventList.hpp"

namespace talvora::EventList::Type {

// Copies the names from the enum's name table, so this list needs no upkeep of its own, unlike the
// effect lists below. The braces select the vector's range constructor, because a pair of these
// iterators can't be read as a list of strings.
std::vector<std::string> Sound::Names() { return {EnumNames<SoundClip>.begin(), EnumNames<SoundClip>.end()}; }

// clang-format off
std::vector<std::string> FxCommon::Names() {
  // Each entry must be usable as the value in "key=fx_Bush_clear". ArgParser splits at ';' and
  // '=', so a name with either character wouldn't survive parsing. The names have no folder, which
  // the handler's ReadFx takes as a separate argument. Keep the comma after each entry when
  // editing: C++ joins adjacent string literals, so a missing comma would silently turn two
  // effects into one name that matches neither.
  return {
      "fx_Bush_clear", "fx_BushItemBox_regen", "fx_BushItemBox_idle", "fx_treasurebox_re",
      "fx_PIG_001_BABY_bush_regen", "fx_PIG_001_BABY_bush_touch", "fx_PIG_001_BABY_prison_regen",
      "fx_PIG_001_BABY_prison_run", "fx_ENT_Scene_smoke", "fx_ENT_Scene_step", "fx_ENT_Scene_end",
      "fx_ENT_Scene_jump", "fx_PIG_prison_1_2_open", "fx_PIG_prison_3_4_open", "fx_pig_idler_boat_01",
      "fx_pig_idler_boat_02", "fx_pig_idler_boat_touch", "fx_pig_idler_boat_touch_01", "fx_pig_idler_surfer_01",
      "fx_pig_idler_surfer_02", "fx_pig_idler_surfer_03", "fx_pig_sleeping_01", "fx_ui_Cart_Upgrade_light",
      "fx_ui_Cart_Upgrade_p"};
}

// Membership in this list can't be derived from the name. "fx_ringsmoke" and "fx_smoke_pink"
// belong here without mentioning a cart, while "fx_cart_creating_01" is listed under FxBuilding
// and "fx_ui_Cart_Upgrade_light" under FxCommon. A new effect therefore has to be added by hand to
// the list of the function that should offer it.
std::vector<std::string> FxCart::Names() {
  return {
      "fx_cart_250_run_01", "fx_cart_btsmoke", "fx_cart_310_pipe", "fx_cart_run_01", "fx_cart_walk_01",
      "fx_cart_waterwave", "fx_ringsmoke", "fx_smoke_black_01", "fx_smoke_pink"};
}

// The names follow no single pattern, so they can't be generated or normalized. Case varies
// between "fx_totemtree_die" and "fx_Totemtree_atk", and numbers are padded in "fx_Whale_skill_01"
// but not in "fx_Tarc_Dungeon_skill_1". Similar names are separate entries: "fx_m_Dragon_skill_02"
// and "fx_m_Dragon_skill_02_1" both have to stay.
std::vector<std::string> FxMonster::Names() {
  return {
      "fx_totemtree_intro_01", "fx_totemtree_die", "fx_win_itembox_01", "fx_yetti_intro_01", "fx_m_griffin_atk",
      "fx_Totemtree_atk", "fx_Anubis_dungeon_atk", "fx_Anubis_dungeon_skill_01", "fx_Anubis_dungeon_skill_02",
      "fx_m_Dragon_atk", "fx_m_Dragon_skill_01", "fx_m_Dragon_skill_02", "fx_m_Dragon_skill_02_1",
      "fx_m_Dragon_intro_01", "fx_Griffin_Dungeon_intor_01", "fx_Griffin_Dungeon_atk", "fx_Griffin_Dungeon_skill_02",
      "fx_Tarc_Dungeon_intro_01", "fx_Tarc_Dungeon_intro_02", "fx_Tarc_Dungeon_atk", "fx_Tarc_Dungeon_skill_1",
      "fx_Tarc_Dungeon_skill_2", "fx_Whale_intro_01", "fx_Whale_intro_02", "fx_Whale_atk", "fx_Whale_skill_01",
      "fx_Whale_skill_02", "fx_Soul_intro_01", "fx_Soul_intro_02", "fx_Soul_intro_03", "fx_m_Soul_atk",
      "fx_m_Soul_skill_01", "fx_m_Soul_skill_02", "fx_m_Soul_skill_02_1", "fx_m_Soul_death"};
}

// Serves two functions of the catalogue, because PlayFxBuilding and PlayFxBuildingConstruction
// both use the parameter "buildingFx". That is why the fx_Building_Construction effects, four each
// for idle, touch and completion, stand among those of finished buildings. Removing a name here
// takes it away from both functions.
std::vector<std::string> FxBuilding::Names() {
  // Some names also occur in FxCommon, such as "fx_BushItemBox_regen" and
  // "fx_PIG_prison_1_2_open". A name alone therefore doesn't tell which function plays it, and
  // renaming such an effect means changing both lists. Spelling and case must stay as they are,
  // even where neighbours differ, as in "fx_market" and "fx_Market_touch" or "ilde4" and "idle5".
  return {
      "fx_BirdCamp_01_idle", "fx_BirdCamp_04_active", "fx_BirdCamp_04_idle", "fx_BirdCamp_04_touch",
      "fx_BirdCamp_05_touch", "fx_BirdCamp_06_touch", "fx_BirdCamp_active", "fx_BirdCamp_touch",
      "fx_Building_Construction_idle_1", "fx_Building_Construction_idle_2", "fx_Building_Construction_idle_3",
      "fx_Building_Construction_idle_4", "fx_Building_Construction_touch_1", "fx_Building_Construction_touch_2",
      "fx_Building_Construction_touch_3", "fx_Building_Construction_touch_4",
      "fx_Building_Construction_completion_1", "fx_Building_Construction_completion_2",
      "fx_Building_Construction_completion_3", "fx_Building_Construction_completion_4", "fx_cart_creating_01",
      "fx_CartLab_idle_1", "fx_CartLab_idle_2", "fx_CartLab_active", "fx_CartLab_touch", "fx_Dungeon_501_idle",
      "fx_Dungeon_502_idle", "fx_Dungeon_501_touch", "fx_Dungeon_502_touch", "fx_Factory_Chemicals_01_02_idle",
      "fx_Factory_Chemicals_03_idle", "fx_Factory_Chemicals_01_02_03_touch", "fx_Factory_Chemicals_01_02_active",
      "fx_Factory_Chemicals_03_active", "fx_Factory_Chemicals_04_05_06_idle", "fx_Factory_Chemicals_04_05_06_idle_2",
      "fx_Factory_Chemicals_04_05_06_touch", "fx_Factory_Chemicals_04_active", "fx_Factory_Chemicals_05_active",
      "fx_Factory_Chemicals_06_active", "fx_Factory_Jewelry_01_idle", "fx_Factory_Jewelry_01_idle_2",
      "fx_Factory_Jewelry_01_active", "fx_Factory_Jewelry_01_touch", "fx_Factory_Jewelry_02_active",
      "fx_Factory_Jewelry_02_idle", "fx_Factory_Jewelry_02_touch", "fx_Factory_Jewelry_04_active",
      "fx_Factory_Jewelry_04_idle", "fx_Factory_Jewelry_04_idle_2", "fx_Factory_Jewelry_04_touch",
      "fx_Factory_Jewelry_05_active", "fx_Factory_Jewelry_06_active", "fx_Factory_Jewelry_06_touch",
      "fx_Factory_Woodwork_01_02_03_idle", "fx_Factory_Woodwork_01_02_03_idle_2",
      "fx_Factory_Woodwork_01_02_03_touch", "fx_Factory_Woodwork_01_02_active", "fx_Factory_Woodwork_03_active",
      "fx_Factory_Woodwork_04_05_06_idle", "fx_Factory_Woodwork_04_05_06_idle_2",
      "fx_Factory_Woodwork_04_05_06_touch", "fx_Factory_Woodwork_04_05_active", "fx_Factory_Woodwork_06_active",
      "fx_Factory_Wool_01_02_03_idle", "fx_Factory_Wool_02_03_idle", "fx_Factory_Wool_01_02_03_touch",
      "fx_Factory_Wool_01_active", "fx_Factory_Wool_02_03_active", "fx_Factory_Wool_04_05_06_idle",
      "fx_Factory_Wool_04_05_06_active", "fx_Factory_Wool_04_05_06_touch", "fx_Factory_Tool_01_02_03_idle",
      "fx_Factory_Tool_01_02_03_idle_2", "fx_Factory_Tool_01_active", "fx_Factory_Tool_02_03_active",
      "fx_Factory_Tool_01_02_03_touch", "fx_Factory_Tool_04_05_06_idle", "fx_Factory_Tool_04_05_06_idle_2",
      "fx_Factory_Tool_04_05_06_active_1", "fx_Factory_Tool_04_05_06_active_2", "fx_Factory_Tool_04_05_06_active_3",
      "fx_Factory_Tool_04_05_06_touch", "fx_Factroy_Food_01_idle", "fx_Factroy_Food_02_idle",
      "fx_Factroy_Food_02_idle_2", "fx_Factroy_Food_01_02_03_touch", "fx_Factroy_Food_01_active",
      "fx_Factroy_Food_02_active", "fx_Factroy_Food_04_05_06_idle_2", "fx_Factroy_Food_04_05_06_touch",
      "fx_Factroy_Food_04_active", "fx_Factroy_Food_05_active", "fx_Factroy_Food_06_idle",
      "fx_Factroy_Food_06_active", "fx_ItemStand_Buy_touch", "fx_ItemStand_Register_idle",
      "fx_ItemStand_Register_touch", "fx_ItemStorage_touch", "fx_PiggyCamp_01_02_03_idle",
      "fx_PiggyCamp_01_02_03_touch", "fx_PiggyCamp_01_02_03_active", "fx_PiggyCamp_04_05_06_idle",
      "fx_PiggyCamp_04_05_06_touch", "fx_PiggyCamp_04_05_06_active", "fx_MailBox_touch", "fx_market",
      "fx_Market_touch", "fx_MaterialStorage_idle", "fx_MaterialStorage_touch", "fx_Parkinglot_potal_01",
      "fx_Parkinglot_potal_touch", "fx_Parkinglot_potal_active", "fx_Parkinglot_move_up", "fx_Parkinglot_move_down",
      "fx_Starbottle_idle", "fx_Starbottle_active_01", "fx_Starbottle_active_02", "fx_Starbottle_touch",
      "fx_BushItemBox_regen", "fx_BushItemBox_idle", "fx_PIG_001_BABY_bush_regen", "fx_PIG_001_BABY_bush_touch",
      "fx_PIG_001_BABY_prison_regen", "fx_PIG_001_BABY_prison_run", "fx_PIG_prison_1_2_open",
      "fx_PIG_prison_3_4_open", "fx_deco_building_12011", "fx_deco_building_12016_ilde4",
      "fx_deco_building_12017_idle5"};
}
// clang-format on

}  // namespace talvora::EventList::Type
