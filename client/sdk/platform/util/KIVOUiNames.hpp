/*
 * Collects the texts that name the platform's screens, their parameters and some parameter values.
 * An action goes to KIVOUiFactory::GetUiUri, the keys and values go to SetParameter on the URI
 * that comes back, and Launch then shows the screen. LaunchWebPage is an example: it combines
 * WEBVIEW with TITLE and WEB_URL. The constants are plain text, so the compiler catches a
 * misspelled constant but not a wrong text.
 */
#pragma once

namespace talvora {

// The platform's screens.
namespace KIVOUiUriAction {
// These are pointers, so == between two of them compares addresses. Comparing one with the
// std::string from KIVOUiUri::GetAction compares the text.
inline constexpr const char* PROFILE_MYPROFILE = "profile.myprofile";
inline constexpr const char* PROFILE_USERPROFILE = "profile.userprofile";
inline constexpr const char* PROFILE_MYPROFILE_DETAIL = "profile.myprofile.detail";
inline constexpr const char* PROFILE_USERPROFILE_DETAIL = "profile.userprofile.detail";
inline constexpr const char* PROFILE_MYPROFILE_SETTING_NICKNAME = "profile.myprofile.setting.nickname";
inline constexpr const char* PROFILE_MYPROFILE_SETTING_TODAYWORDS = "profile.myprofile.setting.todaywords";
inline constexpr const char* PROFILE_MYPROFILE_SETTING_PRIVACY = "profile.myprofile.setting.privacy";
inline constexpr const char* PROFILE_MYPROFILE_ACCOUNTINFO = "profile.myprofile.accountinfo";
// The dots form a path: this screen lies below "profile.myprofile.accountinfo", so a test for that
// prefix matches both.
inline constexpr const char* PROFILE_MYPROFILE_ACCOUNTINFO_RESET = "profile.myprofile.accountinfo.reset";
inline constexpr const char* PROFILE_MYPROFILE_AGREEMENT_USECONTACTS = "profile.myprofile.agreement.usecontacts";
inline constexpr const char* ACHIEVEMENT_LIST = "achievement.list";
inline constexpr const char* ACHIEVEMENT_VS = "achievement.vs";
inline constexpr const char* RANKING_LIST = "ranking.list";
inline constexpr const char* RANKING_VS = "ranking.vs";
inline constexpr const char* RANKING_DETAIL = "ranking.detail";
inline constexpr const char* PROFILE_RECENTPLAYEDGAMELIST = "profile.recentplayedgamelist";
inline constexpr const char* SOCIAL_FOLLOWINGLIST = "social.followinglist";
inline constexpr const char* SOCIAL_BLOCKINGLIST = "social.blockinglist";
inline constexpr const char* SOCIAL_FOLLOW = "social.follow";
inline constexpr const char* SOCIAL_BLOCK = "social.block";
inline constexpr const char* MESSAGE_LIST = "message.list";
// A name without a dot, like "webview"; code that splits actions at the dots must allow for a
// single part.
inline constexpr const char* PELLWIN = "pellwin";
inline constexpr const char* SUPPORTS_CSCENTER = "supports.cscenter";
inline constexpr const char* SUPPORTS_NOTICE = "supports.notice";
inline constexpr const char* SUPPORTS_FAQ = "supports.faq";
inline constexpr const char* SUPPORTS_TERMS_PRIVACY = "supports.terms.privacy";
inline constexpr const char* SUPPORTS_TERMS_USE = "supports.terms.use";
inline constexpr const char* SUPPORTS_TERMS_PELDOR = "supports.terms.peldor";
inline constexpr const char* SUPPORTS_TERMS_PUNISH = "supports.terms.punish";
inline constexpr const char* SUPPORTS_QUENDA_EVENT = "supports.quenda.event";
inline constexpr const char* WEBVIEW = "webview";
}  // namespace KIVOUiUriAction

// Parameters that start with an underscore configure the screen itself. The others are passed to its page.
namespace KIVOUiUriParameterKey {
// The underscore is part of the key. Without it, the text would count as a parameter for the page.
inline constexpr const char* TOPBAR_SHOW = "_topbarShow";
inline constexpr const char* GNB_SHOW = "_gnbShow";
inline constexpr const char* TITLE = "_title";
inline constexpr const char* ORIENTATION = "_orientation";
inline constexpr const char* MEMBER_NO = "memberNo";
// The spelling differs from key to key: a small m here but a capital one in "_topbarShow"-style
// names, and "weburl" beside "imageUrl". Copy the texts exactly instead of deriving them from the
// constants.
inline constexpr const char* OWNER_MEMBER_NO = "ownermemberNo";
inline constexpr const char* OPPONENT_MEMBER_NO = "opponentmemberNo";
inline constexpr const char* GAME_NO = "gameNo";
inline constexpr const char* RANKING_FACTOR = "rankingFactor";
inline constexpr const char* IMAGE_URL = "imageUrl";
inline constexpr const char* PHONE_NO = "phoneNo";
inline constexpr const char* EMAIL_ADDRESS = "email";
inline constexpr const char* BACK_BUTTON = "_backbutton";
inline constexpr const char* HISTORY = "_history";
inline constexpr const char* USE_WEB_CLIENT = "_usewebclient";
// Has no underscore, unlike TITLE, so the address is a parameter for the page and the title
// configures the screen.
inline constexpr const char* WEB_URL = "weburl";
inline constexpr const char* PELDOR_ID = "peldorId";
}  // namespace KIVOUiUriParameterKey

namespace KIVOUiUriParameterValue {
// Text, because SetParameter takes strings and a bool doesn't convert to one. The capitals keep
// the names apart from the keywords.
inline constexpr const char *True = "true", *False = "false";
// Values for the ORIENTATION key.
inline constexpr const char *ORIENTATION_PORTRAIT = "portrait", *ORIENTATION_LANDSCAPE = "landscape",
                            *ORIENTATION_BOTH = "both";
}  // namespace KIVOUiUriParameterValue

}  // namespace talvora
