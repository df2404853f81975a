// The short way to tell the player something. Texts come in the language of the game (GetWord::Key).
//
//   Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Not_Enough_Item");
//   Alert::ChoicePopup::Open(title, description, {this, &ShopSystem::OnBuy}, buy);
#pragma once

#include "engine/Action.h"

namespace Tovalen {
enum class HelpKeyEnum : int32_t;
}

namespace Tovalen::Alert {

// A line that shows for a moment. A new one takes the place of the last.
namespace FlowNotice {
void Key(std::string_view languageKey);
void Text(std::string_view text);
}  // namespace FlowNotice

// A question with two buttons. Without a cancel action the second button says "close" and only closes.
namespace ChoicePopup {
void Open(std::string_view title, std::string_view description, const Action& acceptAction, std::string_view acceptText,
          const Action& cancelAction = {}, std::string_view cancelText = {}, bool addCloseToAccept = true);
void Close();
}  // namespace ChoicePopup

// Something to read, with one button that closes it. Without an action it says "OK" and only closes.
namespace NoticePopup {
void Open(std::string_view title, std::string_view description, const Action& acceptAction = {},
          std::string_view acceptText = {});
void OpenBig(std::string_view title, std::string_view description, const Action& acceptAction = {},
             std::string_view acceptText = {});  // for long texts, which scroll
}  // namespace NoticePopup

// What the table of help says of a feature: its rules, or the chances of what it draws.
namespace Help {
void Key(std::string_view helpKey);
void Key(HelpKeyEnum helpKey);
}  // namespace Help

}  // namespace Tovalen::Alert
