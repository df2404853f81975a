#include "progress/ui/ClaimList.h"

#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/ui/ClaimView.h"

namespace Tovalen {

void ClaimList::Make(Object& parent, std::function<ClaimWords(const ClaimStep& step)> words, const Action& afterClaim) {
  wordsOf = std::move(words);
  rows.Make(
      "QuestRow", parent,
      [this, afterClaim](Row& row) {
        const auto buttonOf = [&row](std::string_view name) { return row.GetObject().Find(name)->Get<Button>(); };
        buttonOf("Claim_Button")->Click.Add(&row, [this, &row, afterClaim] {
          const ClaimTrack track = claims;  // a claim may show others
          if (Claim::Run(track, std::string(row.StepKey))) afterClaim();
        });
        buttonOf("Item_Button")->Click.Add(&row, [this, &row] {
          Alert::ItemInfo::Key(ClaimView::FirstReward(claims, Claim::StepOf(claims, row.StepKey)).ItemKey);
        });
      },
      [this](Row& row, const std::string& stepKey) { Fill(row, stepKey); });
}

void ClaimList::Show(const ClaimTrack& track, const std::vector<ClaimStep>& steps) {
  claims = track;
  std::vector<std::string> keys;
  for (const ClaimStep& step : steps) keys.push_back(step.Key);
  rows.Show(std::move(keys));
}

void ClaimList::Fill(Row& row, const std::string& stepKey) const {
  row.StepKey = stepKey;
  const ClaimStep step = Claim::StepOf(claims, stepKey);
  const ClaimWords words = wordsOf(step);
  Kit::Quest quest{.Title = words.Title,
                   .Claim = GetWord::Key("Lang_Quest_List_UI_Button_Claim"),
                   .Goal = ToInt64(step.Goal),
                   .Reward = ClaimView::RewardOf(claims, step)};
  quest.Now = quest.Reward.IsClaimed ? quest.Goal : ToInt64(step.Count);
  quest.Reward.CanClaim = false;  // its button tells it
  if (!words.Number.empty()) quest.Reward.Number = words.Number;
  Kit::Fill(row.GetObject(), quest);
}

}  // namespace Tovalen
