#pragma once

namespace Morvik {

// Whether a window that opens by itself had better wait: the player is dragging or pressing something, or has
// done so a moment ago and may go on. It has waited since `start`, in seconds of the game's clock: some never
// stop tapping, and after a while get it between two taps.
bool IsPlayerBusy(float start);

}  // namespace Morvik
