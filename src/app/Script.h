// A script's commands, one a line, read one at a time: from a terminal they run as they are typed.
#pragma once

namespace Tovalen {

class Script {
 public:
  // Throws std::runtime_error when the file can't be opened.
  explicit Script(const std::string& path);
  Script(int openFile, int line) : file(openFile), line(line) {}

  // The next line that holds a command, without blanks around it; none at the end.
  std::optional<std::string> Next();

  int File() const { return file; }
  int Line() const { return line; }

 private:
  int file;
  int line = 0;
};

}  // namespace Tovalen
