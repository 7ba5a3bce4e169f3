/*
 * Carries five skill tables as pairs of request and response messages. A request holds a Version
 * string and names its reply type as Response; the reply holds a result, a Version and a table,
 * and the table's vector holds the rows. Rows come before tables, tables before responses and
 * responses before requests, because each declaration uses the one it depends on. The structs are
 * plain data: each hands its own type to XDR::Message and lists its members in XDR_FIELDS in
 * declaration order, so a new member has to be added in both places.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/masterdata/Buffs.hpp"

namespace talvora {

struct Master_SkillBuffDebuffs final : XDR::Message<Master_SkillBuffDebuffs, 245808954> {
  std::vector<Master_SkillBuffDebuff> Data;
  XDR_FIELDS(Data)
};

// One row describes one projectile, and NextBullet links rows into a chain. If row 10 has
// NextBullet 11 and row 11 has NextBullet 0, the skill fires two projectiles, one after the other.
struct Master_SkillBullet final : XDR::Message<Master_SkillBullet, 48365962> {
  std::int32_t SkillBulletID{};
  std::string Comment;
  std::int32_t MoveType{};  // 1 fixed, 2 straight, 3 curved, 4 piercing
  float BulletSpeed{};
  std::int32_t BulletDistance{};
  float BulletRadius{};
  std::int32_t NextBullet{};  // the projectile to fire when this one ends, 0 for none
  std::int32_t NextTargetSelect{};
  float NextTargetRange{};
  std::int32_t HitID{};
  float HitApplyTime{};
  // Several names share one string, so "a;b" stands for two effects and has to be split before a
  // name is looked up.
  std::string BulletEffect;  // names separated by ;
  std::string BulletSound;
  XDR_FIELDS(SkillBulletID, Comment, MoveType, BulletSpeed, BulletDistance, BulletRadius, NextBullet, NextTargetSelect,
             NextTargetRange, HitID, HitApplyTime, BulletEffect, BulletSound)
};

struct Master_SkillBullets final : XDR::Message<Master_SkillBullets, 150717434> {
  std::vector<Master_SkillBullet> Data;
  XDR_FIELDS(Data)
};

struct Master_SkillHit final : XDR::Message<Master_SkillHit, 67014074> {
  std::int32_t SkillHitID{};
  std::string Comment;
  std::int32_t CheckType{};
  float CheckAngle{};  // degrees
  float CheckRadius{};
  // Selects how DamageHealAmount is to be read: an amount of 30 is damage with 1 here and healing
  // with 2. With 0 the amount has no effect.
  std::int32_t DamageHeal{};  // 0 nothing, 1 damage, 2 heal
  std::int32_t DamageHealAmount{};
  std::int32_t ReflectDamageHeal{};
  std::int32_t ReflectDamageHealAmount{};
  // The ids are kept as text, so "12;15" means units 12 and 15. A reader has to split the string
  // and convert each part to a number before comparing it with an integer id.
  std::string MoreDmgHealTarget;  // unit ids separated by ;
  std::int32_t MoreDmgHealAmount{};
  std::int32_t BuffDebuff{};
  std::int32_t MaxTargetCount{};
  std::string HitEffect;            // names separated by ;
  std::int32_t HitEffectLink{};     // 1 top, 2 bottom, 3 attack, 4 damage, 5 shadow
  // Three coordinates in one string: "0;1.5;0" is an offset of 1.5 along y and none along x and z.
  std::string HitEffectLinkOffset;  // x;y;z
  std::string HitSound;
  std::int32_t CameraSwing{};
  std::int32_t SkillId{};
  XDR_FIELDS(SkillHitID, Comment, CheckType, CheckAngle, CheckRadius, DamageHeal, DamageHealAmount, ReflectDamageHeal,
             ReflectDamageHealAmount, MoreDmgHealTarget, MoreDmgHealAmount, BuffDebuff, MaxTargetCount, HitEffect,
             HitEffectLink, HitEffectLinkOffset, HitSound, CameraSwing, SkillId)
};

struct Master_SkillHits final : XDR::Message<Master_SkillHits, 240357738> {
  std::vector<Master_SkillHit> Data;
  XDR_FIELDS(Data)
};

struct Master_SkillRate final : XDR::Message<Master_SkillRate, 61848746> {
  std::int32_t MonsterTier{};
  std::int32_t RateId{};
  std::int32_t TimeMin{};
  std::int32_t TimeMax{};
  std::int32_t HPMin{};
  std::int32_t HPMax{};
  // Percent and not a fraction: 25 is a chance of one in four, while 0.25 would be one in four
  // hundred.
  float Skill1{};  // chance in percent
  float Skill2{};  // chance in percent
  float Skill3{};
  float Skill4{};
  float Skill5{};
  XDR_FIELDS(MonsterTier, RateId, TimeMin, TimeMax, HPMin, HPMax, Skill1, Skill2, Skill3, Skill4, Skill5)
};

struct Master_SkillRates final : XDR::Message<Master_SkillRates, 158883642> {
  std::vector<Master_SkillRate> Data;
  XDR_FIELDS(Data)
};

// Holds up to fifteen conditions as numbered members and not as a vector, so code that goes
// through them has to name each pair. TargetParamN belongs to TargetN. The {} initializers make a
// new row start with all slots at 0, which means no condition; a row with two conditions leaves
// the other thirteen at 0.
struct Master_SkillTargetting final : XDR::Message<Master_SkillTargetting, 100196746> {
  std::int32_t TargettingID{};
  std::int32_t Target1{};  // a SkillTarget::Condition, 0 for none
  std::int32_t TargetParam1{};
  std::int32_t Target2{};
  std::int32_t TargetParam2{};
  std::int32_t Target3{};
  std::int32_t TargetParam3{};
  std::int32_t Target4{};
  std::int32_t TargetParam4{};
  std::int32_t Target5{};
  std::int32_t TargetParam5{};
  std::int32_t Target6{};
  std::int32_t TargetParam6{};
  std::int32_t Target7{};
  std::int32_t TargetParam7{};
  std::int32_t Target8{};
  std::int32_t TargetParam8{};
  std::int32_t Target9{};
  std::int32_t TargetParam9{};
  std::int32_t Target10{};
  std::int32_t TargetParam10{};
  std::int32_t Target11{};
  std::int32_t TargetParam11{};
  std::int32_t Target12{};
  std::int32_t TargetParam12{};
  std::int32_t Target13{};
  std::int32_t TargetParam13{};
  std::int32_t Target14{};
  std::int32_t TargetParam14{};
  std::int32_t Target15{};
  std::int32_t TargetParam15{};
  // Conditions and parameters alternate here as they do above, 31 names with the id. A further
  // slot needs both of its members in this list.
  XDR_FIELDS(TargettingID, Target1, TargetParam1, Target2, TargetParam2, Target3, TargetParam3, Target4, TargetParam4,
             Target5, TargetParam5, Target6, TargetParam6, Target7, TargetParam7, Target8, TargetParam8, Target9,
             TargetParam9, Target10, TargetParam10, Target11, TargetParam11, Target12, TargetParam12, Target13,
             TargetParam13, Target14, TargetParam14, Target15, TargetParam15)
};

struct Master_SkillTargettings final : XDR::Message<Master_SkillTargettings, 167737242> {
  std::vector<Master_SkillTargetting> Data;
  XDR_FIELDS(Data)
};

struct SkillBuffDeBuffResponse final : XDR::Message<SkillBuffDeBuffResponse, 243016986> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  // The table is a struct of its own, so the rows are one level deeper, in Data.Data.
  Master_SkillBuffDebuffs Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

// The Response alias lets generic code that is given just the request type find the matching reply
// type. It has to name SkillBuffDeBuffResponse, which is why that struct is declared first.
struct SkillBuffDeBuffRequest final : XDR::Message<SkillBuffDeBuffRequest, 228586090> {
  using Response = SkillBuffDeBuffResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct SkillBulletDataResponse final : XDR::Message<SkillBulletDataResponse, 253250906> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_SkillBullets Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct SkillBulletDataRequest final : XDR::Message<SkillBulletDataRequest, 587066> {
  using Response = SkillBulletDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct SkillHitDataResponse final : XDR::Message<SkillHitDataResponse, 105621434> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_SkillHits Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct SkillHitDataRequest final : XDR::Message<SkillHitDataRequest, 175049354> {
  using Response = SkillHitDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct SkillRateDataResponse final : XDR::Message<SkillRateDataResponse, 160411466> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_SkillRates Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct SkillRateDataRequest final : XDR::Message<SkillRateDataRequest, 210968874> {
  using Response = SkillRateDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct SkillTargettingResponse final : XDR::Message<SkillTargettingResponse, 24389242> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_SkillTargettings Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct SkillTargettingRequest final : XDR::Message<SkillTargettingRequest, 258981498> {
  using Response = SkillTargettingResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

}  // namespace talvora
