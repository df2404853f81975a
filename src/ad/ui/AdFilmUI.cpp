#include "ad/ui/AdFilmUI.h"

#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<AdFilmUIManager> AdFilmUIMgr{"AdFilmUI"};

namespace {
constexpr int FilmSeconds = 5;
constexpr std::string_view CookKey = "Item_Partner_05";
}  // namespace

void AdFilmUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &AdFilmUIManager::OnCloseUI});
}

void AdFilmUIManager::OnOpenUI(std::string_view partnerKey, std::function<void(bool isWatched)> given) {
  whenOver = std::move(given);
  const bool hasGuest = !partnerKey.empty() && partnerKey != CookKey;
  TextOf(TextEnum::Set_Line)
      .SetText(hasGuest ? GetWord::Key("Lang_Ad_Film_UI_Guest", {GetWord::ItemName(partnerKey)})
                        : GetWord::Key("Lang_Ad_Film_UI_Line"));
  ImageOf(ImageEnum::Set_Guest).GetObject().SetActive(hasGuest);
  if (hasGuest) ImageOf(ImageEnum::Set_Guest).SetPicture(GetSprite::ItemIcon(partnerKey));
  ShowScreen({this, &AdFilmUIManager::OnCloseUI});
  Play().TieTo(GetObject());
}

Routine AdFilmUIManager::Play() {
  Object& cook = ImageOf(ImageEnum::Set_Cook).GetObject();
  Tween::KillAll(cook);
  Tween::Scale(cook, 1.08f, 0.5).SetEase(Ease::InOutSine).SetLoops(FilmSeconds * 2, LoopKind::ThereAndBack);
  for (int left = FilmSeconds; left > 0; --left) {
    TextOf(TextEnum::Set_Remain).SetText(GetWord::Key("Lang_Ad_Film_UI_Remain", {std::to_string(left)}));
    co_await RealSeconds(1);
  }
  End(true);
}

void AdFilmUIManager::End(bool isWatched) {
  HideScreen({this, &AdFilmUIManager::OnCloseUI});
  if (const auto tell = std::exchange(whenOver, {})) tell(isWatched);
}

}  // namespace Tovalen
