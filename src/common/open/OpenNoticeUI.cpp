#include "common/open/OpenNoticeUI.h"

#include "common/sound/PlaySound.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/WhenFree.h"
#include "engine/loop/FrameTime.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<OpenNoticeUIManager> OpenNoticeUIMgr{"OpenNoticeUI"};

namespace {

constexpr double SecondsBefore = 0.5, SecondsToNotice = 2, SecondsForEach = 1;

bool IsFieldInView() {
  return WhenFree::IsLooking() && !BlackWallUIMgr.IsOpen();
}

LiveText InOneLine(const std::vector<LiveText>& names) {
  return LiveText::Of([names] {
    std::string line;
    for (const LiveText& name : names)
      line += (line.empty() ? "" : " · ") + (name.Again ? name.Again() : std::string(name));
    return line;
  });
}

}  // namespace

void OpenNoticeUIManager::OnOpenUI(const LiveText& name) {
  waiting.push_back(name);
  if (!showing.IsRunning()) showing = ShowAll();
}

Routine OpenNoticeUIManager::ShowAll() {
  while (!waiting.empty()) {
    co_await Until(&IsFieldInView);
    co_await RealSeconds(SecondsBefore);
    if (!IsFieldInView()) continue;
    const double end = Time.Real + SecondsToNotice + SecondsForEach * static_cast<double>(waiting.size());
    const std::vector<LiveText> told = std::exchange(waiting, {});
    TextOf(TextEnum::Set_Notice).SetText(InOneLine(told));
    GetObject().SetActive(true);
    PlaySound("Sound_Unlock");
    co_await Until([end] { return Time.Real >= end || !IsFieldInView(); });
    if (Time.Real < end) waiting.insert(waiting.begin(), told.begin(), told.end());  // nobody could read it to the end
    OnCloseUI();
  }
}

}  // namespace Tovalen
