#include "shell/StoreReviewUI.h"

#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<StoreReviewUIManager> StoreReviewUIMgr{"StoreReviewUI"};

namespace {

using ButtonEnum = StoreReviewUIManager::ButtonEnum;

constexpr ButtonEnum Stars[] = {ButtonEnum::Star_1, ButtonEnum::Star_2, ButtonEnum::Star_3, ButtonEnum::Star_4,
                                ButtonEnum::Star_5};
constexpr double SeenSeconds = 0.7;
constexpr Color Dark{70, 76, 130};

}  // namespace

void StoreReviewUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &StoreReviewUIManager::OnCloseUI});
  for (int i = 0; i < static_cast<int>(std::size(Stars)); ++i) {
    ButtonOf(Stars[i]).Click.Add(this, [this, i] { Rate(i + 1).TieTo(GetObject()); });
  }
}

void StoreReviewUIManager::OnOpenUI(WhenRated given) {
  if (whenRated) OnCloseUI();
  whenRated = std::move(given);
  Light(static_cast<int>(std::size(Stars)));
  ShowScreen({this, &StoreReviewUIManager::OnCloseUI});
}

void StoreReviewUIManager::Light(int stars) {
  for (int i = 0; i < static_cast<int>(std::size(Stars)); ++i) {
    ButtonOf(Stars[i]).GetObject().GetInChildren<Image>()->Tint = i < stars ? Color() : Dark;
  }
}

Routine StoreReviewUIManager::Rate(int stars) {
  Light(stars);
  co_await RealSeconds(SeenSeconds);
  End(stars);
}

void StoreReviewUIManager::End(int stars) {
  HideScreen({this, &StoreReviewUIManager::OnCloseUI});
  if (const auto tell = std::exchange(whenRated, {})) tell(stars);
}

}  // namespace Tovalen
