// The sentences of the chat and the guild screens that are Korean in every language.
#pragma once

namespace talvora {

namespace ChatTexts {

// Tells the player that the connection to the chat server was lost.
inline constexpr const char* ConnectionLost = "채팅서버와 연결이 끊겼습니다";

}  // namespace ChatTexts

namespace GuildTexts {

using Literal = const char* const;

// Any page
inline Literal Place = "{0}위";
inline Literal MinutesSinceLogin = "{0}분 전 접속";
// Takes hours and the minutes left over: a login 125 minutes ago needs 2 and 5.
inline Literal HoursSinceLogin = "{0}시간 {1}분 전 접속";

// Searching and joining
inline Literal SearchMembers = "길드인원 : {0} / {1}";
inline Literal Joined = "길드에 가입되었습니다.";
inline Literal Applied = "길드 가입을 신청하였습니다.";

// Founding
inline Literal FoundingTerms = "길드는 {0}레벨 이상부터 생성 가능하며 {1:N0}골드스타가 필요합니다.";
// Names just the required level {0}, while FoundingTerms also names the price in gold stars.
inline Literal FoundingLevel = "길드 생성은 {0}레벨 부터 가능합니다.";
inline Literal FoundingGold = "골드 스타가 부족합니다.";
// Speaks of characters or symbols that can't be used, so it fits more than blanks.
inline Literal NameHasBlank = "사용할 수 없는 문자 또는 기호가 존재합니다.";
// The minimum of 4 characters is part of the sentence, so it has to change together with the rule.
inline Literal NameTooShort = "길드 이름은 4글자 이상이어야 합니다.";
inline Literal NameFree = "해당 길드 이름은 사용 가능합니다.";
inline Literal NameTaken = "해당 길드 이름은 사용 불가능합니다.";
// Asks the player to run the check for duplicate names, whose two answers are the texts above.
inline Literal NameUnchecked = "길드이름을 중복체크해 주세요.";

// The own guild
inline Literal OwnMembers = "길드원 : {0} / {1}";
inline Literal CanLevelUp = "레벨업 가능";
inline Literal ByContribution = "기여도";
inline Literal ByDonation = "기부금액";
inline Literal NoLeavingAtWar = "길드전 공격 기간에는 탈퇴할 수 없습니다.";
// Warns that all guild benefits and the guild boxes will be lost, then asks for confirmation on a
// second line.
inline Literal LeaveQuestion =
    "길드 탈퇴시 길드로 인한 모든 혜택과 길드박스가 소멸됩니다.\n길드를 정말로 탈퇴하시겠습니까?";
inline Literal Left = " 길드에서 탈퇴하였습니다.";
inline Literal NoBanishingAtWar = "길드전 공격 기간에는 추방할 수 없습니다.";
// Begins with a blank and an object particle, so it needs a name in front to be a sentence.
inline Literal Banished = " 을 길드에서 추방하였습니다";
inline Literal MasterChanged = "길드마스터가 변경되었습니다.";
// The plus sign is part of the text: 50 gives "+50".
inline Literal MissionExp = "길드경험치 : +{0}";
inline Literal MissionContribution = "기여도 : +{0}";

// The war
inline Literal BattlePoints = "임시 포인트 9999";
inline Literal DetailMembers = "길드인원 : {0}/{1}";
inline Literal DetailPlace = "{0} 위";
inline Literal DetailBenefit = "{0}% 감소";
inline Literal RecruitToPlay = "길드전 플레이를 위해 길드원을 더 모집해 주세요.";
inline Literal RecruitBeforeWar = "길드전 시작 전까지 길드원을 더 모집해 주세요.";
inline Literal WaitForWar = "길드전 시작까지 기다려 주세요.";
inline Literal WarStartsSoon = "5분00초 후 길드전이 자동 시작됩니다.";
// In order: can be added, can be formed, forming requested, formed. The position selects the text,
// so keep the order.
inline Literal AreaStates[]{"추가가능", "편성가능", "편성요청중", "편성완료"};

// One of its areas
inline Literal DefenceAttend = "방어참여 : {0}회";
// Takes a percentage and not a fraction: 75 gives "75%".
inline Literal DefenceRate = "방어율 : {0}%";
inline Literal Decline = "거절";
inline Literal Form = "편성";
inline Literal AddArea = "방어지역 추가";
inline Literal CancelRequest = "요청 취소";
inline Literal RequestForming = "편성 요청";
inline Literal Attack = "공격";
inline Literal Confirm = "확인";
inline Literal FormYourTroops = "병력을 편성하세요.";
inline Literal AddAreaFirst = "방어편성을 위해 방어지역을 추가해주세요.";
inline Literal SelectMember = "길드원을 선택하세요.";
inline Literal AskMemberToForm = "선택한 길드원이 병력을 편성하도록 요청하세요.";
inline Literal BeingFormed = "병력을 편성중입니다.";
inline Literal OccupationPoints = "점령포인트\n+9999점";
inline Literal BirdLevel = "레벨 {0}";

}  // namespace GuildTexts

}  // namespace talvora
