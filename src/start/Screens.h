#pragma once

namespace Tovalen {

// Makes all screens of the play scene, hidden.
void MakeScreens();

}  // namespace Tovalen
