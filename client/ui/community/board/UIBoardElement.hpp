#pragma once

#include "client/protocol/messages/community/Boards.hpp"
#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A post on a player's message board.
class UIBoardElement : public ScreenPart {
 public:
  using CheckCallback = Action<const std::string&, bool>;  // post id; true if the post is selected for deletion

  Ref<Text> TextMessage;

  void Init(std::int64_t boardUserId, const Proto_Board& post, CheckCallback onCheck, bool isChecked);

  // Returns the post's text with its tags escaped. Empty if an automatic post is invalid, such as one about an unknown
  // dungeon.
  static std::string MessageOf(const Proto_Board& post);
  static std::string AgeTextOf(const Proto_Board& post);

 private:
  void ShowFriendData();
  void CloseMailBox();
  void OnClickCheckBox();

  Ref<Image> ImageBack, ImagePlayerIcon;
  Ref<UIProfileImage> Profile;
  Ref<Text> TextName, TextTime;
  Ref<UIButtonAddFriend> ButtonAdd;
  Ref<UIButtonHome> ButtonHome;
  Ref<Object> MarkEachOther, CheckBox, CheckMark;
  Proto_Board post_;
  bool isOwnBoard_ = false;
  CheckCallback onCheck_;

  DESCRIBE(FIELDS(ImageBack, ImagePlayerIcon, Profile, TextName, TextTime, TextMessage, ButtonAdd, ButtonHome,
                  MarkEachOther, CheckBox, CheckMark),
           OPERATIONS(OnClickCheckBox))
};

}  // namespace talvora
