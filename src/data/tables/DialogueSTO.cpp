#include "data/tables/DialogueSTO.h"

#include "data/tables/MonsterSTO.h"
#include "data/tables/PartnerSTO.h"
#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(DialogueSTO)

void DialogueSTO::OnCheck(TableCheck& check) const {
  using enum DialogueBossBattleTalkerEnum;
  for (const auto& [key, line] : DialogueBossBattleInfoDic) {
    const bool isKnown = line.Talker_Type == Boss ? MonsterSTO::GetInstance().MonsterInfoDic.Contains(line.Talker_Key)
                         : line.Talker_Type == Partner
                             ? PartnerSTO::GetInstance().PartnerInfoDic.Contains(line.Talker_Key)
                             : line.Talker_Type == Player;
    check.Expect(isKnown, {"DialogueBossBattleInfoDic", key, "Talker_Key"}, "nobody by that name speaks");
  }
}

}  // namespace Tovalen
