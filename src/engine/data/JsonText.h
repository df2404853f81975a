// The letters of JSON: a writer and a reader of texts and numbers, on which records and free-form values are built.
#pragma once

namespace Tovalen {

struct JsonResult;

// Writes one text, which it hands out at the end. It grows by pieces: one long text that moves as it grows would spend
// more time on fresh memory than on writing.
class JsonWriter {
 public:
  bool IsShort = false;  // see ToShortJson

  void Raw(std::string_view part) {
    char* to = Room(part.size());
    std::memcpy(to, part.data(), part.size());
    at += part.size();
  }
  void Raw(char letter) {
    *Room(1) = letter;
    ++at;
  }
  void Text(std::string_view text);  // with quotes
  void Number(int64_t number);
  void Number(uint64_t number);
  // The shortest form that reads back the same. What no file can hold (not a number, infinity) is written as 0.
  void Number(float number);
  void Number(double number);

  std::string Take();  // the end of writing

 private:
  struct Piece {
    std::unique_ptr<char[]> Letters;
    size_t Length;  // set when the piece is closed
  };

  char* Room(size_t size) {
    if (static_cast<size_t>(end - at) < size) AddPiece(size);
    return at;
  }
  void AddPiece(size_t size);
  void ClosePiece();
  template <class T>
  void Put(T number);
  template <class T>
  void PutFloating(T number);

  std::vector<Piece> pieces;
  char* at = nullptr;  // in the last piece
  char* end = nullptr;
};

// A number as it stands in a text; turned into another type, it stops at the limits of that type.
struct JsonNumber {
  bool Parse(std::string_view text);  // false when the text isn't one number

  int64_t ToSigned() const;
  uint64_t ToUnsigned() const;
  float ToFloat() const;
  double ToDouble() const;

  std::string_view Text;
  uint64_t Magnitude = 0;
  bool IsNegative = false;
  bool IsWhole = false;  // Magnitude and IsNegative say it all
};

// Goes through a text once. Everything that can fail returns false then; the first failure is kept with its place.
class JsonReader {
 public:
  explicit JsonReader(std::string_view text, std::vector<std::string>* leftOut = nullptr);

  // The next letter that isn't a blank; 0 at the end.
  char Peek() {
    while (at != end && static_cast<unsigned char>(*at) <= ' ') ++at;
    return at == end ? '\0' : *at;
  }
  bool Take(char letter);
  bool TakeNull() { return Peek() == 'n' && TakeWord("null"); }
  // Takes exactly these letters, or nothing.
  bool TakeWord(std::string_view word) {
    if (static_cast<size_t>(end - at) < word.size() || std::memcmp(at, word.data(), word.size()) != 0) return false;
    at += word.size();
    return true;
  }

  // Enters a list or an object: `if (!Enter('[')) return false; while (HasNext(']')) ...; return !HasFailed();`
  bool Enter(char bracket);
  bool HasNext(char closingBracket);
  // The name of an object's next member; holds until the next text is read.
  bool Name(std::string_view& name);

  // Each also accepts the other plain values that mean the same: "5" and true as a number, 5 as a text.
  bool Text(std::string_view& text);
  bool Number(JsonNumber& number);
  bool Bool(bool& value);
  bool Skip();

  // A reader with a list for what is left out can pass over a value:
  // `if (!Read(value) && !LeaveOut(spot)) return false;` notes in that list what was wrong and goes on behind the value
  // that starts at the spot. Only a text that isn't JSON fails then.
  struct Spot {
    const char* At;
    int Depth;
  };
  Spot Here() { return {Place(), depth}; }
  bool LeaveOut(Spot value);

  bool IsAtEnd();
  const char* Place() { return Peek(), at; }
  int Line();  // of the current place

  bool Fail(const char* reason, const char* place = nullptr);  // at the current place when none is given
  // Tells in which member or row a failure happened. Always false, to be returned.
  bool FailedIn(std::string_view name);
  bool FailedIn(size_t index);
  bool FailedInMemberAt(const char* name);  // what Place() gave when the reader stood before that name
  bool HasFailed() const { return failure != nullptr; }
  JsonResult Result() const;

 private:
  bool TakeNumber(JsonNumber& number);
  bool QuotedText(std::string_view& text);
  bool Unescape(const char* from);
  bool EscapedLetter();

  const char* begin;
  const char* at;
  const char* end;
  std::string unescaped;
  std::string path;
  const char* failure = nullptr;
  int depth = 0;
  bool isEntering = false;
  std::vector<std::string>* leftOut;
  const char* lineStart;  // how far Line() has counted
  int line = 1;
};

}  // namespace Tovalen
