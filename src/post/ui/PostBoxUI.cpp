#include "post/ui/PostBoxUI.h"

#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/sound/PlaySound.h"
#include "common/sound/SoundManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/data/Record.h"
#include "engine/ui/UIRect.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "post/PostClaim.h"
#include "post/PostTable.h"
#include "post/Postbox.h"

namespace Tovalen {

Screen<PostBoxUIManager> PostBoxUIMgr{"PostBoxUI"};

namespace {

constexpr double ArrivalSeconds = 0.4;
constexpr double FoldSeconds = 0.2;

using Posts = std::vector<PostboxPostRowData>;

Posts AllOnOffer() {
  Posts posts = PostAdSystem::GetAdPostListByCheckEndDate();
  std::ranges::move(PostInfoSystem::GetPostListByCheckEndDate(), std::back_inserter(posts));
  std::ranges::move(PostInfoSystem::GetServerPostListByCheckEndDate(), std::back_inserter(posts));
  return posts;
}

ItemInventoryData FirstItemOf(const PostboxPostRowData& post) {
  const std::vector<ItemInventoryData> pack = ItemPackSystem::GetItemPackList(post.ItemPackKey);
  if (!pack.empty()) return pack.front();
  return post.ItemRewardList.empty() ? ItemInventoryData() : post.ItemRewardList.front();
}

// With its amount where a film has to be worth it.
Kit::Item GiftOf(const PostboxPostRowData& post) {
  const ItemInventoryData first = FirstItemOf(post);
  if (!post.ShopKey.empty()) return {.Picture = "Icon_Post_Box_Default", .Grade = 5};
  if (first.ItemKey.empty()) return {.Picture = "✉️"};
  return Kit::ItemOf(first.ItemKey, post.PostKey.empty() ? 0 : first.Amount.Get());
}

}  // namespace

void PostBoxUIManager::OnGameStart() {
  AlarmManager::LightWhile(NewIconObjectEnum::MainIconPostBox, &PostCheckSystem::IsPossibleClaimEvenOne, DotFor::Gift);
}

void PostBoxUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PostBoxUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_All_Claim).Click.Add({this, &PostBoxUIManager::OnAllClaim});
  letters.Make(
      "MailRow", SlotContentOf(SlotContentEnum::Slot_Content_Post_List),
      [this](LetterSlot& slot) {
        slot.ButtonOf(LetterSlot::ButtonEnum::Claim_Button).Click.Add(&slot, [this, &slot] { OnClaim(slot); });
        Button& stamp = *slot.GetObject().Find("Slot_Gift")->Find("Item_Button")->Get<Button>();
        stamp.Click.Add(&slot, [&slot] {
          const std::string item = FirstItemOf(slot.Post).ItemKey;
          if (!item.empty()) Alert::ItemInfo::Key(item);
        });
      },
      &Fill);
  UpdateWhileShown(GetObject(), 1, {this, &PostBoxUIManager::OnRefreshUI});
}

void PostBoxUIManager::OnOpenUI() {
  if (SoundGlobalPlaySystem::IsChiming()) PlaySound("Sound_Ui_09");
  Object& flying = ObjectOf(GetObjectEnum::Get_Letters);
  UIRect::Of(flying)->Offset = {-300, 40};
  arrival = Tween::Offset(flying, {}, ArrivalSeconds).OnComplete({this, &PostBoxUIManager::OnRefreshUI});
  OnRefreshUI();
  ShowScreen({this, &PostBoxUIManager::OnCloseUI});
}

void PostBoxUIManager::OnCloseUI() {
  HideScreen({this, &PostBoxUIManager::OnCloseUI});
}

void PostBoxUIManager::OnRefreshUI() {
  Posts posts = AllOnOffer();
  const bool isEmpty = posts.empty(), isFull = !isEmpty && !arrival.IsRunning();
  if (!std::ranges::equal(posts, letters.Rows(), &Equal<PostboxPostRowData>)) letters.Show(std::move(posts));
  SlotContentOf(SlotContentEnum::Slot_Content_Post_List).SetActive(!isEmpty);
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(isEmpty);
  ObjectOf(GetObjectEnum::Get_Letters).SetActive(!isEmpty);
  ObjectOf(GetObjectEnum::Get_Full_Box).SetActive(isFull);  // its flag goes up with the letters
  ObjectOf(GetObjectEnum::Get_Empty_Box).SetActive(!isFull);
  Button& all = ButtonOf(ButtonEnum::Button_All_Claim);
  all.Interactable = !isEmpty;
  all.SetStyle(PostCheckSystem::IsPossibleClaimEvenOne() ? "gold" : "off");  // a press tells why
}

void PostBoxUIManager::Fill(LetterSlot& slot, const PostboxPostRowData& post) {
  const bool isForFilm = !post.PostKey.empty() && !GetDataRealTime.IsAdPass;
  Tween::KillAll(slot.GetObject());
  slot.GetObject().LocalScale = {1, 1, 1};
  slot.Post = post;
  Kit::Fill(
      slot.GetObject(),
      Kit::Mail{.Title = PostInfoSystem::GetPostTitle(post),
                .Days = PostCheckSystem::IsKept(post) ? LiveText()
                                                      : GetWord::Key("Lang_Postbox_UI_Slot_S_End_Date",
                                                                     {GetDateTime::UTCStrToLocalStr(post.EndDateTime)}),
                .Claim = GetWord::Key(isForFilm ? "Lang_Gacha_Inventory_UI_Ad_Button" : "Lang_Default_UI_Claim"),
                .Gift = GiftOf(post),
                .IsForFilm = isForFilm});
  slot.ButtonOf(LetterSlot::ButtonEnum::Claim_Button).Sound = post.PostKey.empty() ? "Sound_Item_Upgrade" : "";
}

void PostBoxUIManager::OnClaim(LetterSlot& slot) {
  if (slot.Post.PostKey.empty()) {
    if (PostClaimSystem::OnClaimPost(slot.Post.No)) OnFold(slot);
    return;
  }
  if (!PostClaimSystem::IsPayable(slot.Post)) return Alert::FlowNotice::Key("Lang_Post_Box_UI_Alert_Update");
  const auto claim = [this, post = slot.Post] {
    if (!PostClaimSystem::OnClaimAdPost(post)) return;
    PlaySound("Sound_Item_Upgrade");
    OnRefreshUI();
  };
  AdManager::GetInstance().OnShowAd({this, claim}, AdTrackingEnum::None);
}

// The list closes up once the letter has gone.
void PostBoxUIManager::OnFold(LetterSlot& slot) {
  Object& letter = slot.GetObject();
  Tween::Value(letter, 1, 0, FoldSeconds, [&letter](double width) {
    letter.LocalScale.X = static_cast<float>(width);
  }).OnComplete({this, &PostBoxUIManager::OnRefreshUI});
}

void PostBoxUIManager::OnAllClaim() {
  if (PostClaimSystem::OnAllClaimPosts() > 0) return OnCloseUI();
  Alert::FlowNotice::Key("Lang_Post_Box_UI_Alert_Empty_Post");
}

}  // namespace Tovalen
