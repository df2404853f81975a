#include "campaign/ui/NpcRecipeUI.h"

#include "campaign/Recipes.h"
#include "common/items/GetSprite.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<NpcRecipeUIManager> NpcRecipeUIMgr{"NpcRecipeUI"};

namespace {

using Info = CampaignMaterialRecipeInfoSystem;

constexpr double RefreshSeconds = 1;  // the fight beside it goes on and brings things

std::string ValueAt(std::string_view recipeKey, int amount) {
  const StatEnum stat = Info::GetRecipeInfo(recipeKey).Stat_Type;
  return "+" + GetWord::UnitValue(stat, Info::GetMaterialStatValue(recipeKey, amount));
}

UpgradeRow RowOf(const std::string& recipeKey) {
  const std::string& made = Info::GetRecipeInfo(recipeKey).Result_Item_Key;
  return {.Picture = GetSprite::ItemIcon(made),
          .Name = GetWord::ItemName(made),
          .ValueAt = &ValueAt,
          .WhyLocked = CampaignMaterialRecipeCheckSystem::LockOf(recipeKey).Why(),
          .What = GetWord::StatName(Info::GetRecipeInfo(recipeKey).Stat_Type),
          .ItemKey = made};
}

}  // namespace

void NpcRecipeUIManager::OnInit() {
  goods.Make(SlotContentOf(SlotContentEnum::Slot_Content_Goods));
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &NpcRecipeUIManager::OnCloseUI});
  recipes.Make(SlotContentOf(SlotContentEnum::Slot_Content_Recipes), MaterialRecipes, &RowOf,
               [this](const std::string& recipeKey) {
                 ShowTalk(recipeKey);
                 OnRefreshUI();
               });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &NpcRecipeUIManager::OnRefreshUI});
}

void NpcRecipeUIManager::OnOpenUI(const std::string& key) {
  npcKey = key;
  TextOf(TextEnum::Set_Name).SetText(NpcHead::Name(npcKey));
  const std::vector<std::string> known = Info::GetRecipeKeyList(npcKey);
  const auto next = std::ranges::find_if(known, [](const std::string& recipeKey) {
    return Upgrade::Check(MaterialRecipes, recipeKey) == UpgradeState::Possible;
  });
  ShowTalk(next == known.end() ? known.front() : *next);
  recipes.Show(known);
  ShowPopup({this, &NpcRecipeUIManager::OnCloseUI});
}

void NpcRecipeUIManager::ShowTalk(const std::string& recipeKey) {
  NpcHead::Fill(ObjectOf(GetObjectEnum::Get_Head), npcKey,
                GetWord::Key(Info::GetRecipeInfo(recipeKey).Talk_Language_Key));
}

void NpcRecipeUIManager::OnRefreshUI() {
  recipes.Refresh();
  std::vector<std::string> needs;
  for (const std::string& key : Info::GetRecipeKeyList(npcKey)) {
    needs.push_back(Info::GetRecipeInfo(key).Need_Item_Pack_Key);
  }
  goods.Show(needs);
}

}  // namespace Tovalen
