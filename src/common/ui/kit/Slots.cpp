#include "common/ui/kit/Slots.h"

#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"

namespace Tovalen::Kit {

namespace {

constexpr int StarsOfAColor = 5, StarColors = 4;
constexpr int64_t LongGoal = 10'000'000;  // written in short
constexpr Color ShortPrice{0xff, 0x5a, 0x4a}, ShortOutline{0xff, 0xf6, 0xdc};

// What lies in a slot, by name.
class Parts {
 public:
  explicit Parts(Object& slot) : slot(slot) {}

  Object& operator[](std::string_view name) const {
    if (Object* part = slot.Find(name)) return *part;
    throw std::out_of_range(slot.Name + " has no " + std::string(name));
  }

  void Show(std::string_view name, bool isShown) const { (*this)[name].SetActive(isShown); }
  // Blank texts are hidden, and so are pictures.
  void Write(std::string_view name, const LiveText& words) const {
    Object& text = (*this)[name];
    text.Get<Text>()->SetText(words);
    text.SetActive(!words.empty());
  }
  void Picture(std::string_view name, std::string_view picture) const {
    Object& image = (*this)[name];
    image.Get<Image>()->SetPicture(picture);
    image.SetActive(!picture.empty());
  }
  void Box(std::string_view name, std::string_view look) const { (*this)[name].Get<Image>()->SetBox(look); }

 private:
  Object& slot;
};

std::string GradeName(int grade) {
  return std::to_string(std::clamp(grade, 1, 10));
}

int64_t OwnedAmount(std::string_view itemKey) {
  const ItemInventoryData* item = GetData::PlayerInventoryData().ItemInventoryDic.Find(itemKey);
  return item ? item->Amount.Get() : 0;
}

int ColorOf(int star) {
  return std::clamp((star - 1) / StarsOfAColor, 0, StarColors - 1);
}

}  // namespace

std::string StarPicture(int star) {
  return "Partner_Star_" + std::to_string(ColorOf(star) + 1);
}

void SetStars(Object& row, int count) {
  const auto shown = static_cast<size_t>(std::max(count - ColorOf(count) * StarsOfAColor, 0));
  while (row.ChildCount() < shown) MakeSlot("Star", row);
  for (size_t i = 0; i < row.ChildCount(); ++i) {
    row.Child(i).SetActive(i < shown);
    row.Child(i).Find("Set_Star")->Get<Image>()->SetPicture(StarPicture(count));
  }
  row.SetActive(shown > 0);
}

Item ItemOf(std::string_view itemKey, int64_t amount) {
  return {.Picture = GetSprite::ItemIcon(itemKey),
          .Grade = GetItemInfo::GetClassGrade(itemKey),
          .Amount = amount > 0 ? GetWord::ShortNumberNoDot(amount) : ""};
}

void Fill(Object& slot, const Item& item) {
  const Parts parts(slot);
  const std::string plate = "grade" + GradeName(item.Grade);
  parts["Item_Button"].Get<Button>()->SetStyle(item.IsOwned ? plate : "slot-away");
  parts.Picture("Set_Icon", item.Picture);
  parts.Write("Set_Number", item.Number);
  parts.Write("Set_Amount", item.Amount);
  parts.Write("Set_Badge", item.Badge);
  SetStars(parts["Get_Stars"], item.Stars);
  parts.Show("Get_Lock", item.IsKept);
  parts.Show("Get_Grow", item.CanGrow);
  parts.Show("Get_Done", item.IsClaimed);
  parts.Show("Get_Dot", item.CanClaim);
  parts.Show("Get_Chosen", item.IsChosen);
}

void FillCopies(Object& slot, int64_t copies, int64_t need) {
  const Parts parts(slot);
  Image& gauge = *parts["Set_Copies_Gauge"].Get<Image>();
  gauge.Fill = need > 0 ? std::min(static_cast<float>(copies) / static_cast<float>(need), 1.f) : 0;
  gauge.SetBox(copies < need ? "bar-gold" : "bar-green");
  const std::string text = GetWord::ShortNumberNoDot(copies);
  parts.Write("Set_Copies", need > 0 ? text + "/" + std::to_string(need) : text);
}

void Fill(Object& slot, const Price& price) {
  const Parts parts(slot);
  parts.Write("Set_Action", price.Action);
  parts.Picture("Set_Price_Icon", GetSprite::ItemIcon(price.ItemKey));
  parts.Write("Set_Price", price.ItemKey.empty() ? GetWord::Key("Lang_Shop_Inventory_Button_Free")
                                                 : FormatNumber(price.Amount, "#,##0"));
  Text& text = *parts["Set_Price"].Get<Text>();
  const bool isShort = OwnedAmount(price.ItemKey) < price.Amount;
  TextStyle style = text.Style();
  style.Outline = isShort ? ShortOutline : Ink;
  text.SetStyle(style);
  text.SetColor(isShort ? ShortPrice : Color{});
  parts["Buy_Button"].Get<Button>()->IsVain = isShort;
}

void Fill(Object& slot, const Quest& quest) {
  const Parts parts(slot);
  const int64_t goal = std::max<int64_t>(quest.Goal, 1), now = std::clamp<int64_t>(quest.Now, 0, goal);
  Fill(parts["Slot_Reward"], quest.Reward);
  parts.Write("Set_Title", quest.Title);
  const auto write = [goal](int64_t number) {
    return goal < LongGoal ? FormatNumber(number, "#,##0") : GetWord::ShortNumberNoDot(number);
  };
  parts.Write("Set_Progress", write(now) + " / " + write(goal));
  parts["Set_Progress_Gauge"].Get<Image>()->Fill = static_cast<float>(now) / static_cast<float>(goal);
  parts["Set_Progress_Gauge"].Get<Image>()->SetBox(now < goal ? "bar-gold" : "bar-green");
  parts.Write("Set_Claim", quest.Claim);
  const bool canClaim = now == goal && !quest.Reward.IsClaimed;
  parts["Claim_Button"].Get<Button>()->Interactable = canClaim;
  parts.Box("Get_Card", canClaim ? "own" : "card");
}

void Fill(Object& slot, const Ranked& ranked) {
  constexpr std::array<std::string_view, 3> medals{"🥇", "🥈", "🥉"};
  const Parts parts(slot);
  const bool hasMedal = ranked.Rank >= 1 && ranked.Rank <= static_cast<int>(medals.size());
  parts.Box("Get_Card", ranked.IsOwn ? "own" : "card");
  parts.Picture("Set_Medal", hasMedal ? medals[static_cast<size_t>(ranked.Rank - 1)] : "");
  parts.Write("Set_Rank", hasMedal ? "" : ranked.Rank == 0 ? "–" : std::to_string(ranked.Rank));
  Fill(parts["Slot_Portrait"], ranked.Portrait);
  parts.Write("Set_Name", ranked.Name);
  parts.Write("Set_Place", ranked.Place);
  parts.Write("Set_Score", ranked.Score);
}

void Fill(Object& slot, const Mail& mail) {
  const Parts parts(slot);
  parts.Write("Set_Title", mail.Title);
  parts.Write("Set_Days", mail.Days);
  parts.Write("Set_Claim", mail.Claim);
  parts.Show("Slot_Gift", !mail.Gift.Picture.empty());
  Fill(parts["Slot_Gift"], mail.Gift);
  parts["Slot_Gift"].Find("Item_Button")->Get<Button>()->SetStyle("stamp" + GradeName(mail.Gift.Grade));
  parts.Box("Get_Paper", mail.IsForFilm ? "letter-film" : "letter");
  parts.Show("Get_Postmark", !mail.IsForFilm);
  parts.Show("Set_Film", mail.IsForFilm);
  parts["Claim_Button"].Get<Button>()->SetStyle(mail.IsForFilm ? "blue" : "green");
  parts["Claim_Button"].Get<Button>()->Interactable = !mail.Gift.IsClaimed;
}

void Fill(Object& slot, const Day& day) {
  const Parts parts(slot);
  const std::string kind = day.State == Day::Today ? "-now" : day.State == Day::Special ? "-big" : "";
  parts["Day_Button"].Get<Button>()->SetStyle("day" + kind);
  parts.Box("Get_Head", "day-head" + kind);
  parts.Write("Set_Day", day.Name);
  parts.Picture("Set_Icon", day.Picture);
  parts.Write("Set_Amount", day.Amount);
  parts.Show("Get_Done", day.State == Day::Over);
  parts.Show("Get_Dot", day.State == Day::Today);
}

void Fill(Object& slot, const Stat& stat) {
  const Parts parts(slot);
  parts.Picture("Set_Icon", stat.Picture);
  parts.Write("Set_Name", stat.Name);
  parts.Write("Set_Before", stat.Before);
  parts.Write("Set_After", stat.After);
  parts.Show("Get_Arrow", !stat.After.empty());
}

void Fill(Object& slot, double now, const std::vector<Milestone>& milestones) {
  if (milestones.empty()) return;
  const Parts parts(slot);
  const double end = std::max(milestones.back().At, 1e-9);
  parts["Set_Gauge"].Get<Image>()->Fill = static_cast<float>(std::clamp(now / end, 0.0, 1.0));
  Object& row = parts["Slot_Content_Milestones"];
  while (row.ChildCount() < milestones.size()) MakeSlot("Milestone", row);
  const float width = UIRect::Of(row)->Size().X;
  for (size_t i = 0; i < row.ChildCount(); ++i) {
    Object& cell = row.Child(i);
    cell.SetActive(i < milestones.size());
    if (i >= milestones.size()) continue;
    UIRect& place = *UIRect::Of(cell);
    place.Rules.Horizontal = place.Rules.Vertical = Align::Start;
    place.Offset.X = (width - place.Size().X) * static_cast<float>(milestones[i].At / end);
    place.MarkDirty();
    Fill(*cell.Find("Slot_Reward"), milestones[i].Reward);
    Parts(cell).Write("Set_Label", milestones[i].Label);
  }
}

}  // namespace Tovalen::Kit
