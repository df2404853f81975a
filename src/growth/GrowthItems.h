#pragma once

namespace Tovalen {

// Skins and artifacts as items.
void AddGrowthItemKinds();

}  // namespace Tovalen
