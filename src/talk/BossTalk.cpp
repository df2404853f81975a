/*
 * Picks the next line spoken in a boss fight. Fitting gathers the lines whose speaker is present
 * and whose conditions hold; Next plays the opening talk in order, then draws from the rest by
 * chance. What was said is remembered as pointers into the dialogue table, so its rows must stay
 * where they are.
 */
#include "talk/BossTalk.h"

#include "data/tables/DialogueSTO.h"

namespace Tovalen {

namespace {

// An empty key matches nothing, so a blank field in a line can't count as a condition met.
bool Has(const std::vector<std::string>& keys, const std::string& key) {
  return !key.empty() && std::ranges::find(keys, key) != keys.end();
}

}  // namespace

std::vector<const BossTalk::Line*> BossTalk::Fitting(const std::vector<std::string>& bossKeys,
                                                     const std::vector<std::string>& partnerKeys) {
  using enum DialogueBossBattleTalkerEnum;
  std::vector<const Line*> fitting;
  for (const auto& [key, line] : DialogueSTO::GetInstance().DialogueBossBattleInfoDic) {
    const bool isThere = line.Talker_Type == Player || (line.Talker_Type == Boss && Has(bossKeys, line.Talker_Key)) ||
                         (line.Talker_Type == Partner && Has(partnerKeys, line.Talker_Key));
    const bool isForAll = line.Target_Boss_Key.empty() && line.Required_Partner_Key.empty();
    // One match is enough: a line that names both a boss and a partner fits when either is there.
    const bool isForThese = Has(bossKeys, line.Target_Boss_Key) || Has(partnerKeys, line.Required_Partner_Key);
    if (isThere && (isForAll || isForThese)) fitting.push_back(&line);
  }
  return fitting;
}

const BossTalk::Line* BossTalk::Next(const std::vector<std::string>& bossKeys,
                                     const std::vector<std::string>& partnerKeys) {
  if (bossKeys.empty()) return nullptr;
  // The old opponent is compared with the new one already stored, so a change of boss restarts the
  // opening talk.
  if (std::exchange(opponent, bossKeys.front()) != opponent) opened = 0;
  std::vector<const Line*> lines = Fitting({opponent}, partnerKeys);
  const auto opening = std::ranges::find(lines, opened + 1, &Line::Opening_Index);
  if (opening != lines.end()) {
    ++opened;
    return Say(*opening);
  }
  const auto isNew = [this](const Line* line) { return std::ranges::find(said, line) == said.end(); };
  // Later parts of an opening make no sense alone; its first line stays in the draw.
  std::erase_if(lines, [](const Line* line) { return line->Opening_Index > 1; });
  // After all were said, only the latest stays barred: with A and B said in that order, A comes
  // next. If B is the sole line that fits, the list ends up empty and nobody speaks.
  if (std::ranges::none_of(lines, isNew) && !said.empty()) said = {said.back()};
  std::erase_if(lines, std::not_fn(isNew));
  if (lines.empty()) return nullptr;
  return Say(lines[static_cast<size_t>(chance.Range(0, static_cast<int>(lines.size())))]);
}

const BossTalk::Line* BossTalk::Say(const Line* line) {
  said.push_back(line);
  return line;
}

}  // namespace Tovalen
