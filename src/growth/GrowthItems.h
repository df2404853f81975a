// Artifacts, dragons and skins as items.
#pragma once

namespace Tovalen {

void AddGrowthItemKinds();

}  // namespace Tovalen
