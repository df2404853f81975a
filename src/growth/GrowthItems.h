#pragma once

namespace Tovalen {

// Artifacts, dragons and skins as items.
void AddGrowthItemKinds();

}  // namespace Tovalen
