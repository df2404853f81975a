// What a person wrote, to be shown letter by letter: nothing in it is read as a tag, and it stays on one line. Alone or
// inside a sentence:
//
//   name.SetText(AsWritten(player.Nickname));
//   GetWord::Key("Lang_Chat_Joined", {AsWritten(player.Nickname)})
#pragma once

namespace Tovalen {

std::string AsWritten(std::string_view text);

// Isn't shown. No tag begins right behind it, and a "{1}" that holds it is no place for a value. People can't write it:
// AsWritten() drops all control characters.
constexpr char NothingSpecial = '\x01';

}  // namespace Tovalen
