// Plays the game by the commands of a script; `./play --help` lists them.
#pragma once

namespace Tovalen {

class App;
class Script;

// A command that can't be done ends the run; the text says why.
struct ScriptError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Runs the commands until the script or the game ends. `restart` and `kill` don't come back: they put a new process in
// the place of this one, which plays the rest.
void PlayScript(App& app, Script& script);

}  // namespace Tovalen
