// What the player hears of whatever happens, by its key in the table of sounds:
//
//   PlaySound("Sound_Item_Open");
#pragma once

namespace Tovalen {

void PlaySound(const std::string& key);  // once, over all that plays; not while the sounds aren't there yet

}  // namespace Tovalen
