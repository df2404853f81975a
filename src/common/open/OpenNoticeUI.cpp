#include "common/open/OpenNoticeUI.h"

#include "common/sound/PlaySound.h"
#include "common/ui/WhenFree.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<OpenNoticeUIManager> OpenNoticeUIMgr{"OpenNoticeUI"};

namespace {

constexpr size_t MostAtOnce = 4;  // two lines have room for them
constexpr double SecondsBefore = 0.5, SecondsToNotice = 2, SecondsForEach = 1;
constexpr double SecondsOfNews = 180;  // whoever doesn't look at the field for so long has found it by then

// Nothing else stands at its place.
bool IsInSight() {
  return WhenFree::IsFree() && !WhenFree::GetInstance().IsReading;
}

}  // namespace

// Beside each other; more than two in two lines, so that none is torn.
LiveText OpenNoticeUIManager::Listed(const std::vector<News>& told) {
  return LiveText::Of([told] {
    const size_t inFirstLine = told.size() > 2 ? (told.size() + 1) / 2 : told.size();
    std::string list;
    for (size_t i = 0; i < told.size(); ++i) {
      const LiveText& name = told[i].Name;
      list += i == 0 ? "" : i == inFirstLine ? "\n" : " · ";
      list += name.Again ? name.Again() : std::string(name);
    }
    return list;
  });
}

void OpenNoticeUIManager::OnOpenUI(const LiveText& name) {
  waiting.push_back({name, Time.Real});
  if (!showing.IsRunning()) showing = ShowAll();
}

bool OpenNoticeUIManager::IsDue() const {
  return GetObject().IsActive() || (showing.IsRunning() && IsInSight());
}

void OpenNoticeUIManager::ForgetOld() {
  std::erase_if(waiting, [](const News& news) { return Time.Real - news.OpenedAt > SecondsOfNews; });
}

Routine OpenNoticeUIManager::ShowAll() {
  double seen = 0;  // in all, of what is told now
  while (!waiting.empty()) {
    co_await Until(&IsInSight);
    co_await RealSeconds(SecondsBefore);
    if (!IsInSight()) continue;
    ForgetOld();
    if (waiting.empty()) co_return;
    const auto next = waiting.begin() + static_cast<std::ptrdiff_t>(std::min(waiting.size(), MostAtOnce));
    const std::vector<News> told(waiting.begin(), next);
    waiting.erase(waiting.begin(), next);
    const double begin = Time.Real;
    const double end = begin + SecondsToNotice + SecondsForEach * static_cast<double>(told.size()) - seen;
    TextOf(TextEnum::Set_Notice).SetText(Listed(told));
    GetObject().SetActive(true);
    PlaySound("Sound_Unlock");
    co_await Until([end] { return Time.Real >= end || !IsInSight(); });
    const bool isRead = end - Time.Real < SecondsToNotice;
    seen = isRead ? 0 : seen + Time.Real - begin;
    if (!isRead) waiting.insert(waiting.begin(), told.begin(), told.end());
    OnCloseUI();
  }
}

}  // namespace Tovalen
