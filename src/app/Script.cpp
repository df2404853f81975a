#include "app/Script.h"

#include <fcntl.h>
#include <unistd.h>

namespace Tovalen {

// The file stays open and unbuffered, so that a process started anew reads on where this one stopped.
Script::Script(const std::string& path) : file(path == "-" ? STDIN_FILENO : open(path.c_str(), O_RDONLY)) {
  char none;
  if (file < 0 || read(file, &none, 0) < 0) {  // a folder opens, and tells only when it is read
    throw std::runtime_error("can't read the script " + path + ": " + std::strerror(errno));
  }
}

std::optional<std::string> Script::Next() {
  while (true) {
    std::string text;
    char letter = 0;
    ssize_t count;
    while ((count = read(file, &letter, 1)) == 1 && letter != '\n') text += letter;
    if (count < 0 || (count == 0 && text.empty())) return std::nullopt;  // a signal ends the wait, too
    ++line;
    const size_t from = text.find_first_not_of(" \t\r");
    if (from == std::string::npos || text[from] == '#') continue;
    return text.substr(from, text.find_last_not_of(" \t\r") + 1 - from);
  }
}

}  // namespace Tovalen
