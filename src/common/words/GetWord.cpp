#include "common/words/GetWord.h"

#include "common/items/GetItemInfo.h"
#include "common/words/LanguageSystem.h"
#include "common/words/NumberSystem.h"
#include "common/words/StatInfo.h"
#include "data/tables/ItemSTO.h"

namespace Tovalen {

LiveText GetWord::Key(std::string_view key) {
  return {LanguageSystem::GetText(key), [key = std::string(key)] { return LanguageSystem::GetText(key); }};
}

LiveText GetWord::Key(std::string_view key, std::initializer_list<TextValue> values) {
  return LiveText::Of([key = std::string(key), values = std::vector<TextValue>(values)] {
    return LanguageSystem::GetTextReplace(LanguageSystem::GetText(key), values);
  });
}

std::string GetWord::ShortNumber(double number) {
  return NumberSystem::GetPowerTypeToString(number, false);
}

std::string GetWord::ShortNumberNoDot(double number) {
  return NumberSystem::GetPowerTypeToString(number, true);
}

std::string GetWord::ShortNumberBattlePower(double number) {
  return NumberSystem::GetBattlePowerTypeToString(number, false);
}

std::string GetWord::BeforeAfter(std::string_view before, std::string_view after) {
  return std::string(before) + " → <color=#9df56e>" + std::string(after) + "</color>";
}

LiveText GetWord::ItemName(std::string_view itemKey) {
  return Key(GetItemInfo::GetInfo(itemKey).Name_Language_Key);
}

LiveText GetWord::ItemDescription(std::string_view itemKey) {
  return Key(GetItemInfo::GetInfo(itemKey).Desc_Language_Key);
}

LiveText GetWord::StatName(StatEnum stat) {
  return StatNameSystem::GetStatDefaultName(stat);
}

std::string GetWord::UnitValue(StatEnum stat, double value) {
  return StatUnitSystem::GetStatValueAddUnitNumber(stat, value);
}

bool GetWord::IsNullOrWhiteSpace(std::string_view text) {
  return text.find_first_not_of(" \t\r\n") == text.npos;
}

}  // namespace Tovalen
