// A text in the player's language that can say itself again. A Text on the screen keeps that, and follows when the
// language changes; to all else it is a plain std::string.
#pragma once

namespace Tovalen {

struct LiveText : std::string {
  LiveText() = default;
  LiveText(const char* text) : std::string(text) {}
  LiveText(std::string text, std::function<std::string()> again = {})
      : std::string(std::move(text)), Again(std::move(again)) {}

  // What is put together of several texts.
  static LiveText Of(std::function<std::string()> say) {
    std::string text = say();
    return {std::move(text), std::move(say)};
  }

  std::function<std::string()> Again;  // none: it is the same in every language
};

}  // namespace Tovalen
