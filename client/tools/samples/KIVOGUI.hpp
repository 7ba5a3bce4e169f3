#pragma once

namespace talvora {

// The samples' font sizes, in the screen's pixels.
struct KIVOGUI {
  int LabelFontSize = 15, BoxFontSize = 20, SelectionGridBoxFontSize = 13, ButtonFontSize = 20, TextAreaFontSize = 20;
  int ButtonHeightRatio = 10;  // the screen's height divided by a button's height

  // Does nothing for unknown resolutions.
  void ApplyResolution(int width, int height) {
    if (width < 320 && height < 480) *this = {9, 12, 10, 10, 12, 12};
    if (width == 320 && height == 480) *this = {11, 14, 12, 14, 14, 12};
    if (width == 360 && height == 640) *this = {11, 15, 13, 15, 15, 11};
    if (width == 480 && (height == 800 || height == 854)) *this = {11, 17, 15, 17, 17, 10};
    if (width == 540 && height == 960) *this = {12, 20, 17, 25, 19, 8};
    if (width >= 640 && height >= 960) *this = {20, 20, 30, 40, 20, 6};
  }
};

}  // namespace talvora
