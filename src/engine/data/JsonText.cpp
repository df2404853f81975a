/*
 * Writes JSON into a row of memory pieces and reads it in one pass, without building a tree. The
 * reader is led by its caller: Enter opens a list or object, HasNext is asked before each entry,
 * and in an object Name comes before the value. Only the first failure is kept, and HasNext
 * returns false on a failure as well as at the closing bracket, so HasFailed must be asked after
 * such a loop. Numbers keep their letters until the caller picks a type, and are then clamped to
 * its range. Texts are views into the source or into one shared buffer.
 */
#include "engine/data/JsonText.h"

#include <charconv>

#include "engine/Log.h"
#include "engine/data/Record.h"

namespace Tovalen {

namespace {

// Skip calls itself for nested values, so this also limits how much stack a text can use up.
constexpr int MaxDepth = 200;
// Enough for to_chars: a 64-bit integer takes at most 20 letters, a double in its shortest form
// 24.
constexpr size_t LongestNumber = 32;

bool IsDigit(char letter) {
  return letter >= '0' && letter <= '9';
}

// Letters that can't stand in a quoted text as they are.
constexpr std::array<bool, 256> IsSpecial = [] {
  std::array<bool, 256> special{};
  // Marks 0 to 31, the control letters that come before the blank.
  std::fill_n(special.begin(), ' ', true);
  special['"'] = special['\\'] = true;
  return special;
}();

// Returns end when there is none. The cast in the loop keeps bytes from 0x80 on, as in UTF-8, from
// becoming negative indices.
const char* FindSpecial(const char* at, const char* end) {
  while (at != end && !IsSpecial[static_cast<unsigned char>(*at)]) ++at;
  return at;
}

void AppendUtf8(std::string& text, uint32_t code) {
  if (code < 0x80) {
    text += static_cast<char>(code);
    return;
  }
  if (code < 0x800) {
    text += static_cast<char>(0xC0 | code >> 6);
  } else if (code < 0x10000) {
    // 0x20AC becomes E2 here, then 82, and AC from the last line, which all the longer forms
    // share.
    text += static_cast<char>(0xE0 | code >> 12);
    text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
  } else {
    text += static_cast<char>(0xF0 | code >> 18);
    text += static_cast<char>(0x80 | (code >> 12 & 0x3F));
    text += static_cast<char>(0x80 | (code >> 6 & 0x3F));
  }
  text += static_cast<char>(0x80 | (code & 0x3F));
}

bool ParseTruth(std::string_view text, JsonNumber& number) {
  // Only the start has to match. JsonNumber::Parse compares lengths afterwards and so refuses
  // "trueish".
  if (!text.starts_with("true") && !text.starts_with("false")) return false;
  const bool isTrue = text[0] == 't';
  number = {.Text = text.substr(0, isTrue ? 4 : 5), .Magnitude = isTrue, .IsWhole = true};
  return true;
}

// Reads a number or truth value (1 or 0) from the start of a text; false when there is none.
bool ParseNumber(const char* at, const char* end, JsonNumber& number) {
  const char* const start = at;
  number = {};
  number.IsNegative = at != end && *at == '-';
  if (number.IsNegative) ++at;
  const char* const digits = at;
  for (; at != end && IsDigit(*at); ++at) number.Magnitude = number.Magnitude * 10 + static_cast<uint64_t>(*at - '0');
  if (at == digits) return ParseTruth({start, end}, number);
  constexpr int DigitsThatAlwaysFit = 19;
  // Every number of 19 digits is below 2^64, so the loop above can't have wrapped. With more
  // digits from_chars decides: 18446744073709551615 still fits, one more doesn't, and then IsWhole
  // is false and Magnitude must not be used.
  number.IsWhole = at - digits <= DigitsThatAlwaysFit;
  if (!number.IsWhole) {
    number.IsWhole = std::from_chars(digits, at, number.Magnitude).ec == std::errc();
  }
  if (at != end && *at == '.') {
    number.IsWhole = false;
    const char* const decimals = ++at;
    while (at != end && IsDigit(*at)) ++at;
    if (at == decimals) return false;
  }
  if (at != end && (*at == 'e' || *at == 'E')) {
    number.IsWhole = false;
    ++at;
    if (at != end && (*at == '+' || *at == '-')) ++at;
    const char* const exponent = at;
    while (at != end && IsDigit(*at)) ++at;
    if (at == exponent) return false;
  }
  number.Text = {start, static_cast<size_t>(at - start)};
  return true;
}

template <class T>
T ToFloating(const JsonNumber& number) {
  constexpr uint64_t ExactUpTo = uint64_t{1} << std::numeric_limits<T>::digits;
  // Up to 2^24 for float and 2^53 for double each whole number has an exact value, so the letters
  // needn't be parsed again. Truth values always end here too; from_chars couldn't read their
  // Text.
  if (number.IsWhole && number.Magnitude <= ExactUpTo) {
    const T value = static_cast<T>(number.Magnitude);
    return number.IsNegative ? -value : value;
  }
  T value = 0;
  const std::string_view text = number.Text;
  if (std::from_chars(text.data(), text.data() + text.size(), value).ec != std::errc::result_out_of_range) return value;
  // from_chars reports too great and too small alike. A leading 0 or a minus behind the first
  // letter tells them apart: "1e-400" gives 0, "-1e400" the lowest value.
  const bool isTiny = text[number.IsNegative] == '0' || text.find_first_of('-', 1) != text.npos;
  if (isTiny) return 0;
  return number.IsNegative ? std::numeric_limits<T>::lowest() : std::numeric_limits<T>::max();
}

}  // namespace

void JsonWriter::Text(std::string_view text) {
  const char* at = text.data();
  const char* const end = at + text.size();
  Raw('"');
  while (true) {
    const char* const special = FindSpecial(at, end);
    // Copies everything up to the next special letter in one go, even when that is nothing.
    Raw({at, static_cast<size_t>(special - at)});
    if (special == end) break;
    switch (*special) {
      case '"':
        Raw("\\\"");
        break;
      case '\\':
        Raw("\\\\");
        break;
      case '\n':
        Raw("\\n");
        break;
      case '\r':
        Raw("\\r");
        break;
      case '\t':
        Raw("\\t");
        break;
      default: {
        constexpr std::string_view Hex = "0123456789abcdef";
        Raw("\\u00");
        Raw(Hex[static_cast<size_t>(*special >> 4)]);
        Raw(Hex[static_cast<size_t>(*special & 15)]);
      }
    }
    at = special + 1;
  }
  Raw('"');
}

template <class T>
void JsonWriter::Put(T number) {
  char* const to = Room(LongestNumber);
  at = std::to_chars(to, to + LongestNumber, number).ptr;
}

template <class T>
void JsonWriter::PutFloating(T number) {
  if (!std::isfinite(number)) {
    // A static is set up once, so the error is logged for the first such number of each type T and
    // not for every one.
    static const bool isTold = (Log::Error("a number that isn't finite was written as 0"), true);
    static_cast<void>(isTold);
    return Raw('0');
  }
  constexpr T ExactUpTo = static_cast<T>(uint64_t{1} << std::numeric_limits<T>::digits);
  const bool isWhole = std::abs(number) <= ExactUpTo && number == std::trunc(number);
  // Whole numbers go out as integers, since to_chars would shorten 100000.0 to 1e+05. Negative
  // zero is kept out, as the integer would lose its sign; it is written as -0 and read back as
  // such.
  if (isWhole && (number != 0 || !std::signbit(number))) return Put(static_cast<int64_t>(number));
  Put(number);
}

void JsonWriter::Number(int64_t number) {
  Put(number);
}
void JsonWriter::Number(uint64_t number) {
  Put(number);
}
void JsonWriter::Number(float number) {
  PutFloating(number);
}
void JsonWriter::Number(double number) {
  PutFloating(number);
}

void JsonWriter::ClosePiece() {
  if (!pieces.empty()) pieces.back().Length = static_cast<size_t>(at - pieces.back().Letters.get());
}

void JsonWriter::AddPiece(size_t size) {
  constexpr size_t Smallest = 512, Greatest = 64 * 1024;
  // Must come before the new piece is added: at still points into the old one and gives its
  // length.
  ClosePiece();
  // Pieces grow from 512 bytes by doubling, the seventh has 32 KiB and later ones 64 KiB. A
  // greater request gets a piece of its own size.
  size = std::max(size, pieces.size() < 7 ? Smallest << pieces.size() : Greatest);
  at = pieces.emplace_back(Piece{std::unique_ptr<char[]>(new char[size]), 0}).Letters.get();
  end = at + size;
}

std::string JsonWriter::Take() {
  ClosePiece();
  size_t length = 0;
  for (const Piece& piece : pieces) length += piece.Length;
  std::string text;
  // With the whole length known, the text is allocated once.
  text.reserve(length);
  for (const Piece& piece : pieces) text.append(piece.Letters.get(), piece.Length);
  return text;
}

bool JsonNumber::Parse(std::string_view text) {
  return ParseNumber(text.data(), text.data() + text.size(), *this) && Text.size() == text.size();
}

int64_t JsonNumber::ToSigned() const {
  constexpr int64_t Min = std::numeric_limits<int64_t>::min(), Max = std::numeric_limits<int64_t>::max();
  if (IsWhole) {
    // A magnitude of 2^63 with a minus also ends here, and Min is exactly its value. Negating it
    // as int64_t below would not be possible.
    if (Magnitude > static_cast<uint64_t>(Max)) return IsNegative ? Min : Max;
    return IsNegative ? -static_cast<int64_t>(Magnitude) : static_cast<int64_t>(Magnitude);
  }
  const double value = std::nearbyint(ToDouble());
  // Compared before the cast, which is undefined for a double out of range. Max itself has no
  // exact double, hence the power of two.
  if (value >= 0x1p63) return Max;
  return value <= -0x1p63 ? Min : static_cast<int64_t>(value);
}

uint64_t JsonNumber::ToUnsigned() const {
  if (IsNegative) return 0;
  if (IsWhole) return Magnitude;
  const double value = std::nearbyint(ToDouble());
  return value >= 0x1p64 ? std::numeric_limits<uint64_t>::max() : static_cast<uint64_t>(value);
}

float JsonNumber::ToFloat() const {
  return ToFloating<float>(*this);
}
double JsonNumber::ToDouble() const {
  return ToFloating<double>(*this);
}

JsonReader::JsonReader(std::string_view text, std::vector<std::string>* leftOut)
    : begin(text.data()), at(begin), end(begin + text.size()), leftOut(leftOut), lineStart(begin) {
  TakeWord("\xEF\xBB\xBF");  // the byte order mark of some editors
}

bool JsonReader::Take(char letter) {
  if (Peek() != letter || at == end) return false;
  ++at;
  return true;
}

bool JsonReader::Enter(char bracket) {
  if (!Take(bracket)) return Fail(bracket == '[' ? "a list is expected" : "an object is expected");
  if (++depth > MaxDepth) return Fail("the values are nested too deeply");
  // Tells the next HasNext that no comma is due yet.
  isEntering = true;
  return true;
}

bool JsonReader::HasNext(char closingBracket) {
  const bool isFirst = std::exchange(isEntering, false);
  if (Take(closingBracket)) {
    --depth;
    return false;
  }
  // After a comma this promises an entry without looking at it, so in "[1,]" it is the reading of
  // the next value that fails.
  return isFirst || Take(',') || Fail(closingBracket == ']' ? "a comma or ] is expected" : "a comma or } is expected");
}

bool JsonReader::Name(std::string_view& name) {
  if (Peek() != '"') return Fail("a name in quotes is expected");
  return QuotedText(name) && (Take(':') || Fail("a colon is expected"));
}

bool JsonReader::Text(std::string_view& text) {
  if (Peek() == '"') return QuotedText(text);
  // A number or truth value is accepted as a text too, with its letters as they stand in the
  // source.
  JsonNumber number;
  if (!TakeNumber(number)) return Fail("a text is expected");
  text = number.Text;
  return true;
}

bool JsonReader::Number(JsonNumber& number) {
  return TakeNumber(number) || Fail("a number is expected");
}

bool JsonReader::Bool(bool& value) {
  JsonNumber number;
  if (!TakeNumber(number)) return Fail("true or false is expected");
  // Any number but 0 counts as true, and so does a quoted "true", since TakeNumber looks into
  // quotes.
  value = number.ToDouble() != 0;
  return true;
}

bool JsonReader::Skip() {
  std::string_view text;
  const char next = Peek();
  if (next == '{') {
    if (!Enter('{')) return false;
    while (HasNext('}')) {
      if (!Name(text) || !Skip()) return false;
    }
    // The loop also ends when HasNext fails, which must not pass for a closed object.
    return !HasFailed();
  }
  if (next == '[') {
    if (!Enter('[')) return false;
    while (HasNext(']')) {
      if (!Skip()) return false;
    }
    return !HasFailed();
  }
  return TakeNull() || Text(text);
}

// Gives up a value that couldn't be read and lets reading go on behind it. The value is the Spot
// from before it was read, and a failure must be set. Valid JSON of the wrong kind is skipped and
// noted in leftOut; if the value is broken JSON, Skip fails anew and the reader stays failed.
bool JsonReader::LeaveOut(Spot value) {
  if (!leftOut) return false;
  constexpr std::ptrdiff_t before = 60, after = 20;
  const std::string surroundings(value.At - std::min(before, value.At - begin),
                                 value.At + std::min(after, end - value.At));
  // Built first, because the failure is cleared below and Skip needs a clean state to report its
  // own.
  const std::string fault = std::string(failure) + " in ..." + surroundings + "...";
  at = value.At;
  depth = value.Depth;
  failure = nullptr;
  path.clear();
  if (!Skip()) return false;
  leftOut->push_back(fault);
  return true;
}

bool JsonReader::IsAtEnd() {
  Peek();
  return at == end;
}

int JsonReader::Line() {
  // Counts on from where the last call stopped, so asking often doesn't scan the text from its
  // start each time.
  line += static_cast<int>(std::count(lineStart, at, '\n'));
  lineStart = at;
  return line;
}

bool JsonReader::Fail(const char* reason, const char* place) {
  // The innermost reason comes first and is the most exact, so callers may call Fail again on
  // their way out without harm to it.
  if (failure) return false;
  if (place) at = place;
  failure = at == end ? "the text ends too early" : reason;
  return false;
}

bool JsonReader::FailedIn(std::string_view name) {
  // The path grows from the inside out as callers return: "b", then index 2 gives "[2].b", then
  // "a" gives "a[2].b". A dot is put only before a name, not before a bracket.
  if (!path.empty() && path[0] != '[') path.insert(0, 1, '.');
  path.insert(0, name);
  return false;
}

bool JsonReader::FailedIn(size_t index) {
  return FailedIn('[' + std::to_string(index) + ']');
}

bool JsonReader::FailedInMemberAt(const char* name) {
  // The name points to its opening quote in the source, and the part runs to the next quote.
  return FailedIn(std::string_view(name + 1, std::find(name + 1, end, '"')));
}

JsonResult JsonReader::Result() const {
  JsonResult result;
  if (!failure) return result;
  const std::string_view before(begin, static_cast<size_t>(at - begin));
  // Without a line break before it, rfind gives npos, and adding 1 wraps to 0: the whole beginning
  // is the line.
  const std::string_view lineBefore = before.substr(before.rfind('\n') + 1);
  // Bytes of the form 10xxxxxx continue a UTF-8 letter, so a letter of several bytes counts as one
  // column.
  const auto isLetterStart = [](char letter) { return (letter & 0xC0) != 0x80; };
  result.Line = 1 + static_cast<int>(std::count(before.begin(), before.end(), '\n'));
  result.Column = 1 + static_cast<int>(std::count_if(lineBefore.begin(), lineBefore.end(), isLetterStart));
  result.Path = path;
  result.Reason = failure;
  return result;
}

bool JsonReader::TakeNumber(JsonNumber& number) {
  if (Peek() != '"') {
    if (!ParseNumber(at, end, number)) return false;
    at += number.Text.size();
    return true;
  }
  const char* const start = at;
  std::string_view text;
  if (!QuotedText(text)) return false;
  // Quoted numbers such as "12" are accepted if nothing else stands in the quotes. The number's
  // Text may then lie in the unescaped buffer, which the next text with escapes overwrites.
  if (number.Parse(text)) return true;
  // Back to the opening quote, so that the caller's failure is reported where the value begins.
  at = start;
  return false;
}

// Stands on the opening quote.
bool JsonReader::QuotedText(std::string_view& text) {
  const char* const start = ++at;
  at = FindSpecial(at, end);
  if (at != end && *at == '"') {
    // Without escapes the text is a view into the source and nothing is copied.
    text = {start, static_cast<size_t>(at - start)};
    ++at;
    return true;
  }
  if (!Unescape(start)) return false;
  text = unescaped;
  return true;
}

// The slow way through a text that holds escapes: stands on the first special letter.
bool JsonReader::Unescape(const char* from) {
  unescaped.clear();
  while (true) {
    unescaped.append(from, at);
    if (at == end) return Fail("a text has no end");
    const char special = *at++;
    if (special == '"') return true;
    // Steps back so that the failure is placed on the line break itself and not on the next line.
    // Other control letters, such as a tab, are taken as they are.
    if (special == '\n') return --at, Fail("a text must end on its line");
    if (special != '\\') {
      unescaped += special;
    } else {
      if (at == end) return Fail("a text has no end");
      switch (const char letter = *at++) {
        case 'n':
          unescaped += '\n';
          break;
        case 'r':
          unescaped += '\r';
          break;
        case 't':
          unescaped += '\t';
          break;
        case 'b':
          unescaped += '\b';
          break;
        case 'f':
          unescaped += '\f';
          break;
        case 'u':
          if (!EscapedLetter()) return false;
          break;
        case '"':
        case '\\':
        case '/':
          unescaped += letter;
          break;
        default:
          return --at, Fail("an unknown escape stands in a text");
      }
    }
    // The next run begins behind the escape; the loop appends it together with whatever special
    // letter ends it.
    from = at;
    at = FindSpecial(at, end);
  }
}

// Stands behind "\u". Two halves that belong together make one letter, a lone half becomes the replacement letter.
bool JsonReader::EscapedLetter() {
  const auto takeHalf = [this](uint32_t& half) {
    // Comparing the end pointer refuses fewer than four digits: "12x4" stops after two.
    if (end - at < 4 || std::from_chars(at, at + 4, half, 16).ptr != at + 4) return false;
    at += 4;
    return true;
  };
  uint32_t code = 0, second = 0;
  if (!takeHalf(code)) return Fail("four hexadecimal digits are expected");
  if (code >= 0xD800 && code < 0xDC00) {
    const char* const next = at;
    if (TakeWord("\\u") && takeHalf(second) && second >= 0xDC00 && second < 0xE000) {
      // D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600.
      code = 0x10000 + ((code - 0xD800) << 10) + (second - 0xDC00);
    } else {
      at = next;
    }
  }
  AppendUtf8(unescaped, code >= 0xD800 && code < 0xE000 ? 0xFFFD : code);
  return true;
}

}  // namespace Tovalen
