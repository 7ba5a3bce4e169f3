/*
 * Holds the fixed tables of models that can be picked for viewing: buildings with a scale and two
 * paths, and items, monsters and UI effects with a label and one path. The tables are private to
 * this file and constant, and callers reach them through functions that return read-only spans.
 * Nothing is loaded here, so a wrong path does not show up when the code is compiled. A new model
 * needs just one more entry, because the spans take their length from the arrays.
 */
#include "client/tools/animevents/ModelCatalogues.hpp"

namespace talvora::ModelCatalogues {
namespace {

// Each entry needs both paths, because the second one serves levels 4 to 6. Camps and factories
// change their look there: Factory_Woodwork uses the 01_02_03 model at level 3 and the 04_05_06
// model at level 4. Entries with one look repeat the same path. If the second path were left out,
// it would silently become an empty string. The scale is 1 except for the construction site, which
// has 5.
constexpr BuildingData BuildingDatas[]{
    {"건설중", 5, {"Building/Building_Construction", "Building/Building_Construction"}},
    {"던전 501", 1, {"Building/Dungeon_501", "Building/Dungeon_501"}},
    {"던전 502", 1, {"Building/Dungeon_502", "Building/Dungeon_502"}},
    {"버드훈련소", 1, {"Building/BirdCamp_01_02_03", "Building/BirdCamp_04_05_06"}},
    {"피기훈련소", 1, {"Building/PiggyCamp_01_02_03", "Building/PiggyCamp_04_05_06"}},
    {"목공소", 1, {"Building/Factory_Woodwork_01_02_03", "Building/Factory_Woodwork_04_05_06"}},
    {"세공소", 1, {"Building/Factory_Jewelry_01_02_03", "Building/Factory_Jewelry_04_05_06"}},
    {"레스토랑", 1, {"Building/Factory_Food_01_02_03", "Building/Factory_Food_04_05_06"}},
    {"가죽공방", 1, {"Building/Factory_Wool_01_02_03", "Building/Factory_Wool_04_05_06"}},
    {"대장간", 1, {"Building/Factory_Tool_01_02_03", "Building/Factory_Tool_04_05_06"}},
    {"마나연구소", 1, {"Building/Factory_Chemicals_01_02_03", "Building/Factory_Chemicals_04_05_06"}},
    {"마켓", 1, {"Building/Market", "Building/Market"}},
    {"주차장", 1, {"Building/Parkinglot", "Building/Parkinglot"}},
    {"카트연구소", 1, {"Building/CartLab", "Building/CartLab"}},
    {"게시판", 1, {"Building/Board", "Building/Board"}},
    {"우편함", 1, {"Building/MailBox", "Building/MailBox"}},
    {"별제단", 1, {"Building/Starbottle", "Building/Starbottle"}},
    {"보석둥지", 1, {"Building/Village_props_jewel_nest", "Building/Village_props_jewel_nest"}},
    {"재료창고", 1, {"Building/MaterialStorage", "Building/MaterialStorage"}},
    {"아이템창고", 1, {"Building/ItemStorage", "Building/ItemStorage"}},
    {"가판대(등록)", 1, {"Building/ItemStand_Register", "Building/ItemStand_Register"}},
    {"가판대(구매)", 1, {"Building/ItemStand_Buy", "Building/ItemStand_Buy"}},
    {"드론조종하는버드", 1, {"Deco/Deco_building_12010", "Deco/Deco_building_12010"}},
    {"꽃마차", 1, {"Deco/Deco_building_12011", "Deco/Deco_building_12011"}},
    {"나팔수", 1, {"Deco/Deco_building_12016", "Deco/Deco_building_12016"}},
    {"쳇바퀴", 1, {"Deco/Deco_building_12017", "Deco/Deco_building_12017"}},
};

// The label comes first, then the path. The paths are written in full because the entries come
// from different folders, so no macro could build them as for the monsters.
constexpr ResourceData ItemDatas[]{
    {"부시 제거 버드", "Character/Bird/Bush_Blast"},
    {"보물상자", "Building/BushItemBox"},
    {"전투보물상자", "Battle/TreasureBox"},
    {"베이비 피기(부시)", "Character/Piggy/PIG_001_BABY_bush"},
    {"베이비 피기(감옥)", "Character/Piggy/PIG_001_BABY_prison"},
    {"감옥 피기 1", "Building/PIG_prison_1"},
    {"감옥 피기 2", "Building/PIG_prison_2"},
    {"감옥 피기 3", "Building/PIG_prison_3"},
    {"감옥 피기 4", "Building/PIG_prison_4"},
    {"보트 피기", "Character/Piggy/PIG_Idler_Boat"},
    {"서퍼 피기", "Character/Piggy/PIG_Idler_Surfer"},
};

// clang-format off
#define LABELLED(label, name) {label, "Character/Monster/" #name "/" #name}
// For monsters whose label is simply their name: MONSTER(Bear) gives the label "Bear" and the path
// "Character/Monster/Bear/Bear". The folder and the model in it must therefore have the same name,
// in the same spelling and case. If a name is also defined as a macro, it is expanded in the path
// but not in the label.
#define MONSTER(name) LABELLED(#name, name)
constexpr ResourceData MonsterDatas[]{
    // LABELLED is for entries whose label differs from the name in the path, as for Yetti.
    LABELLED("토템트리", Totemtree), LABELLED("예티", Yetti), MONSTER(Anubis_dungeon), MONSTER(Griffin_Dungeon),
    MONSTER(Whale), MONSTER(Tarc_Dungeon), MONSTER(Dragon), MONSTER(Soul), MONSTER(Ancientgolem), MONSTER(Anubis),
    MONSTER(Apeace), MONSTER(Barrier), MONSTER(Bear), MONSTER(Beardeddragon), MONSTER(BeoWolf), MONSTER(Buttsheep),
    MONSTER(Cactus), MONSTER(Cerberus), MONSTER(Coelacanth), MONSTER(Dabark), MONSTER(DarkAngel), MONSTER(Darkdragon),
    MONSTER(Demon), MONSTER(Desertmouse), MONSTER(Dollishfox), MONSTER(Dudeoru), MONSTER(Eagle), MONSTER(Elasmosaur),
    MONSTER(ENT), LABELLED("ENT_Scene(부쉬)", ENT_Scene), MONSTER(Firespark), MONSTER(Fire_Lion), MONSTER(ForestCat),
    MONSTER(Gargoyle), MONSTER(GiantTurtle), MONSTER(Goby), MONSTER(Golem), MONSTER(Gorilla), MONSTER(Griffin),
    MONSTER(Hedge), MONSTER(Hook), MONSTER(Ifrit), MONSTER(Jellyfish), MONSTER(Khaan), MONSTER(Meerkat),
    MONSTER(Metalbeetle), MONSTER(Mommoth), MONSTER(Monkey), MONSTER(Moth), MONSTER(Mummy), MONSTER(Ogr),
    MONSTER(Puffin), MONSTER(Puppydragon), MONSTER(Racoon), MONSTER(Ray), MONSTER(Rhinoceros), MONSTER(Sawtooth),
    MONSTER(SeaHorse), MONSTER(Spider), MONSTER(Squirrel), MONSTER(Tarc), MONSTER(Totemtree), MONSTER(Twister),
    MONSTER(WildDog), MONSTER(Wisp), MONSTER(Wisp_002), MONSTER(Wooly), MONSTER(Wooperlooper), MONSTER(Worm),
    MONSTER(Wululu), MONSTER(Yak),
};
#undef MONSTER
#undef LABELLED
// clang-format on

constexpr ResourceData UiEffectDatas[]{{"카트 업그레이드", "Effect/UIeffect/fx_ui_Cart_Upgrade/fx_ui_Cart_Upgrade"}};

}  // namespace

// The spans stay valid for the whole run of the program, because the arrays are static and their
// texts are literals.
std::span<const BuildingData> Buildings() { return BuildingDatas; }
std::span<const ResourceData> Items() { return ItemDatas; }
std::span<const ResourceData> Monsters() { return MonsterDatas; }
std::span<const ResourceData> UiEffects() { return UiEffectDatas; }

}  // namespace talvora::ModelCatalogues
