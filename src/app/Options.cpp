#include "app/Options.h"

#include "engine/Number.h"
#include "engine/draw/Shapes.h"

namespace Tovalen {

namespace {

// A scripted run hands itself over with this; people never type it.
constexpr std::string_view ResumeOption = "--resume";

std::filesystem::path DefaultSaveFolder() {
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::filesystem::path(data) / "tovalen";
  const char* home = std::getenv("HOME");
  return std::filesystem::path(home && *home ? home : ".") / ".local/share/tovalen";
}

template <class T>
T NumberOf(std::string_view text, std::string_view option) {
  T value{};
  if (!ReadNumber(text, value)) {
    throw std::invalid_argument(std::string(option) + " needs a whole number, not '" + std::string(text) + "'");
  }
  return value;
}

std::string ReadLanguage(const std::string& code) {
  constexpr std::string_view Known[] = {"en", "ko", "ja", "zh-CN", "zh-TW", "vi"};
  if (std::ranges::find(Known, code) != std::end(Known)) return code;
  throw std::invalid_argument("--lang needs one of en, ko, ja, zh-CN, zh-TW and vi, not '" + code + "'");
}

int ReadCanvasHeight(const std::string& text) {
  const int height = NumberOf<int>(text, "--canvas");
  if (height >= ShortestCanvas && height <= LongestCanvas) return height;
  throw std::invalid_argument("--canvas needs a height from 1920 to 2400, not " + text);
}

Continuation ReadContinuation(std::string_view text) {
  std::array<int64_t, 4> numbers{};
  for (int64_t& number : numbers) {
    const size_t comma = std::min(text.find(','), text.size());
    number = NumberOf<int64_t>(text.substr(0, comma), ResumeOption);
    text.remove_prefix(std::min(comma + 1, text.size()));
  }
  return {static_cast<int>(numbers[0]), static_cast<int>(numbers[1]), static_cast<int>(numbers[2]), {numbers[3]}};
}

}  // namespace

const char* Options::Help() {
  return R"(Usage: ./play [options]

  --headless      play without a window; all clocks run as fast as the machine can
  --script FILE   play by commands, one a line ('-' reads them from standard input)
  --save DIR      keep saves in DIR instead of ~/.local/share/tovalen
  --services DIR  keep the online services' data there: games with other saves are other devices or players
  --login         ask new players how they sign in and who they are, as a game without a script does
  --story         tell the story by itself, from the first scene of a new game on, as a game without a script does
  --account NAME  new players sign in with this test account, and aren't asked
  --seed N        draw the same luck in every run
  --lang CODE     en, ko, ja, zh-CN, zh-TW or vi
  --canvas N      without a window: as on a phone N high and 1080 wide, from 1920 to 2400
  --help          this text

Commands of a script; SCREEN/CHILD names a part of a screen, as `tree` shows it:

  wait SECONDS                 let the game run
  tap SCREEN/CHILD             press and release; somebody on the field by name: tap Npc_Greta
  hold SCREEN/CHILD SECONDS    press, wait, release
  try COMMAND                  do that if it can be done
  type SCREEN/CHILD TEXT       write into a field
  follow SECONDS               press whatever the guide points at
  scene NAME                   play a cutscene
  back                         the back key
  text SCREEN/CHILD            print its text
  tree [SCREEN/CHILD]          print what is visible: names, texts, what can be pressed
  strength                     print how many times as strong each source of stats makes the hero
  frames                       print how much work the frames of a window were since it was last asked
  shot FILE.png                save a picture of the screen; as .jpg, half as large
  canvas N                     go on with another height, as --canvas does
  fail CALL [N]                the next N calls of a service fail, such as LoadAd or ShowAd; 0: all from now on
  clock +1d | +2h | 2026-03-01 09:00:00
                               move the device's clock, which a script begins at 2026-03-02 09:00:00
  leave, return                the game goes to the background, where reminders are printed, and comes back
  restart                      end properly and start again
  kill                         die at once, then start again
  quit                         end
)";
}

Options Options::Parse(std::span<char*> arguments) {
  Options options;
  options.SaveFolder = DefaultSaveFolder();
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string_view option = arguments[i];
    if (option == "--headless") {
      options.IsHeadless = true;
      continue;
    }
    if (option == "--login") {
      options.IsLoginAsked = true;
      continue;
    }
    if (option == "--story") {
      options.IsStoryTold = true;
      continue;
    }
    const bool takesValue = option == "--script" || option == "--save" || option == "--services" ||
                            option == "--account" || option == "--seed" || option == "--lang" || option == "--canvas" ||
                            option == ResumeOption;
    if (!takesValue) throw std::invalid_argument("there is no option '" + std::string(option) + "'");
    if (++i == arguments.size()) throw std::invalid_argument(std::string(option) + " needs a value");
    const std::string value = arguments[i];
    if (option == "--script") options.Script = value;
    if (option == "--save") options.SaveFolder = value;
    if (option == "--services") options.ServicesFolder = value;
    if (option == "--account") options.TestAccount = value;
    if (option == "--seed") options.Seed = NumberOf<uint64_t>(value, option);
    if (option == "--canvas") options.CanvasHeight = ReadCanvasHeight(value);
    if (option == "--lang") options.Language = ReadLanguage(value);
    if (option == ResumeOption) options.Resumed = ReadContinuation(value);
  }
  return options;
}

std::vector<std::string> Options::Arguments() const {
  std::vector<std::string> arguments{"--save", SaveFolder.string()};
  if (IsHeadless) arguments.push_back("--headless");
  const auto add = [&](std::string_view option, std::string value) {
    arguments.insert(arguments.end(), {std::string(option), std::move(value)});
  };
  if (!ServicesFolder.empty()) add("--services", ServicesFolder.string());
  if (IsLoginAsked) arguments.push_back("--login");
  if (IsStoryTold) arguments.push_back("--story");
  if (!TestAccount.empty()) add("--account", TestAccount);
  if (!Script.empty()) add("--script", Script);
  if (Seed) add("--seed", std::to_string(*Seed));
  if (!Language.empty()) add("--lang", Language);
  if (CanvasHeight != ShortestCanvas) add("--canvas", std::to_string(CanvasHeight));
  if (Resumed) {
    add(ResumeOption, std::to_string(Resumed->File) + "," + std::to_string(Resumed->Line) + "," +
                          std::to_string(Resumed->Starts) + "," + std::to_string(Resumed->Utc.Ticks));
  }
  return arguments;
}

}  // namespace Tovalen
