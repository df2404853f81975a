#pragma once

#include "engine/scene/Template.h"

namespace Tovalen {

// What the pools make fighters, their bars and drops from. Before PoolManager starts.
void AddWorldTemplates(TemplateDic& templates);

}  // namespace Tovalen
