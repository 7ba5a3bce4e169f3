#include "client/protocol/messages/masterdata/Quests.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterQuests() {
  return Register<Master_Help, Master_Helps, HelpMasterDataResponse, HelpMasterDataRequest, Master_Mail, Master_Mails,
                  MailMasterDataResponse, MailMasterDataRequest, Master_BlackListWords, Master_MainUIControl,
                  Master_MainUIControls, Master_NewbieQuest, Master_NewbieQuests, Master_Notice, Master_Notices,
                  Master_PeriodEvent, Master_PeriodEvents, MasterBlackListWordResponse, MasterBlackListWordRequest,
                  MasterMainUIControlResponse, MasterMainUIControlRequest, MasterNewbieQuestResponse,
                  MasterNewbieQuestRequest, MasterPeriodEventResponse, MasterPeriodEventRequest>();
}

}  // namespace talvora::XDR
