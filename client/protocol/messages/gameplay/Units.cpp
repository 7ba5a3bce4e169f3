#include "client/protocol/messages/gameplay/Units.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayUnits() {
  return Register<UnitBoardingResponse, UnitBoardingRequest, UnitCompleteAddResponse, UnitCompleteAddRequest,
                  UnitCompleteRemoveResponse, UnitCompleteRemoveRequest, UnitMakeAddResponse, UnitMakeAddRequest,
                  UnitMakeCompleteGemResponse, UnitMakeCompleteGemRequest, UnitSkillUpgradeResponse,
                  UnitSkillUpgradeRequest, UnitUpgradeResponse, UnitUpgradeRequest>();
}

}  // namespace talvora::XDR
