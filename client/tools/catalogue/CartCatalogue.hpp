/*
 * Pairs the label of each listed cart with the path of its model in one table that is built at
 * compile time. The entries are string views of literals, so they stay valid for the whole run and
 * need no owner.
 */
#pragma once

#include <string_view>

namespace talvora {

// A model in the lists of the developer tools.
struct ResourceData {
  std::string_view ResourceName;  // label in the list, not always unique
  std::string_view Path;
};

// The entries aren't sorted by path: Cart_0150 comes before Cart_0120. Use the path to identify an
// entry, because "수송기 2호" is the label of both Cart_0060 and Cart_0100. The paths are all
// different, and a new entry should keep it so.
inline constexpr ResourceData CartCatalogue[]{
    {"삐걱이는 마술사", "Character/Cart/Cart_0010"}, {"만물상의 여행", "Character/Cart/Cart_0020"},
    {"파란지붕", "Character/Cart/Cart_0040"},        {"녹색 둥지호", "Character/Cart/Cart_0070"},
    {"깊은 바다호", "Character/Cart/Cart_0090"},     {"검은밤의 교향곡", "Character/Cart/Cart_0110"},
    {"슈퍼스타호", "Character/Cart/Cart_0130"},      {"더 바이올렛", "Character/Cart/Cart_0150"},
    {"강렬한 경고", "Character/Cart/Cart_0120"},     {"움직이는 오르간", "Character/Cart/Cart_0140"},
    {"춤추는 배", "Character/Cart/Cart_0160"},       {"Von Voyage", "Character/Cart/Cart_0480"},
    {"성난 나팔수", "Character/Cart/Cart_0180"},     {"어금니호", "Character/Cart/Cart_0190"},
    {"수송기 2호", "Character/Cart/Cart_0060"},      {"수송기 1호", "Character/Cart/Cart_0080"},
    {"수송기 2호", "Character/Cart/Cart_0100"},      {"수송기 5호", "Character/Cart/Cart_0220"},
    {"수송기 4호", "Character/Cart/Cart_0240"},      {"수송기 6호", "Character/Cart/Cart_0210"},
    {"수송기 7호", "Character/Cart/Cart_0230"},      {"카트 mk.I", "Character/Cart/Cart_0170"},
    {"카트 250", "Character/Cart/Cart_0250"},        {"카트 260", "Character/Cart/Cart_0260"},
    {"카트 270", "Character/Cart/Cart_0270"},        {"카트 280", "Character/Cart/Cart_0280"},
    {"카트 290", "Character/Cart/Cart_0290"},        {"카트 300", "Character/Cart/Cart_0300"},
    {"카트 310", "Character/Cart/Cart_0310"},        {"카트 320", "Character/Cart/Cart_0320"},
    {"카트 330", "Character/Cart/Cart_0330"},
};

}  // namespace talvora
