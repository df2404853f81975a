#include "server/TitleNews.h"

#include "common/GetDataRealTime.h"
#include "data/DataManager.h"
#include "data/records/PlayfabContainer.h"
#include "engine/loop/DeviceClock.h"
#include "services/Services.h"

namespace Tovalen {

namespace {
constexpr std::string_view IosTitleKey = "[ios]";
constexpr std::string_view GoogleTitleKey = "[google]";

// In either case of letters.
size_t FindTag(std::string_view title, std::string_view tag) {
  const auto isSame = [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; };
  const auto at = std::ranges::search(title, tag, isSame);
  return at.empty() && !tag.empty() ? std::string_view::npos : static_cast<size_t>(at.begin() - title.begin());
}

void RemoveTag(std::string& title, std::string_view tag) {
  for (size_t at = 0; (at = FindTag(title, tag)) != std::string_view::npos;) title.erase(at, tag.size());
}

std::string_view LanguageCode(SystemLanguage language) {
  switch (language) {
    case SystemLanguage::Chinese:
    case SystemLanguage::ChineseSimplified:
      return "zh-Hans";
    case SystemLanguage::ChineseTraditional:
      return "zh-Hant";
    case SystemLanguage::Japanese:
      return "ja";
    case SystemLanguage::Korean:
      return "ko";
    case SystemLanguage::Spanish:
      return "es";
    case SystemLanguage::Vietnamese:
      return "vi";
    default:
      return "en";
  }
}
}  // namespace

Routine ServerTitleNewsSystem::OnLoadWaitNews() {
  const Call<std::vector<TitleNewsItem>> call = Services::Get().Player.GetTitleNews();
  co_await call;
  if (!call.Answer().IsFound()) co_return;
  DataManager& data = DataManager::GetInstance();
  data.NewsList.clear();
  for (TitleNewsItem item : call.Answer().Value) {
    if (!IsVisibleOnCurrentPlatform(item.Title)) continue;
    item.Title = GetDisplayTitle(item.Title);
    data.NewsList.push_back(std::move(item));
  }
  data.NewsLoadDateTime = DeviceClock::Get().UtcNow();
}

bool ServerTitleNewsSystem::IsVisibleOnCurrentPlatform(std::string_view title) {
  const bool isForApple = FindTag(title, IosTitleKey) != std::string_view::npos;
  const bool isForGoogle = FindTag(title, GoogleTitleKey) != std::string_view::npos;
  const bool isApple = GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore;
  return isApple ? !isForGoogle : !isForApple;
}

std::string ServerTitleNewsSystem::GetDisplayTitle(std::string_view title) {
  std::string shown(title);
  RemoveTag(shown, IosTitleKey);
  RemoveTag(shown, GoogleTitleKey);
  shown.erase(shown.find_last_not_of(" \t\r\n") + 1);
  return shown.erase(0, shown.find_first_not_of(" \t\r\n"));
}

Routine ServerUserLanguageSetSystem::OnSetPlayFabLanguage(SystemLanguage language, Outcome* outcome) {
  const std::string& entity = DataManager::GetInstance().PlayfabContainerUse->PlayerEntityId;
  const Call<Done> call = Services::Get().Player.SetProfileLanguage(entity, LanguageCode(language));
  co_await call;
  if (outcome) *outcome = call.Answer();
}

}  // namespace Tovalen
