#pragma once

#include <cstdint>

#include "engine/objects/Enum.h"

namespace engine {

// Keys by their place on the keyboard. The values are those of the USB standard, which SDL's scancodes are
// too. Then come the buttons of the mouse, of which Primary is also a finger on the screen, and those of a
// game pad in SDL's order.
ENGINE_ENUM(Key, int32_t, None = 0, A = 4, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W,
            X, Y, Z, Digit1 = 30, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9, Digit0,
            Enter = 40, Escape, Backspace, Tab, Space, Minus, Equals, LeftBracket, RightBracket, Backslash,
            Semicolon = 51, Quote, BackQuote, Comma, Period, Slash, CapsLock, F1 = 58, F2, F3, F4, F5, F6, F7,
            F8, F9, F10, F11, F12, PrintScreen, ScrollLock, Pause, Insert, Home, PageUp, Delete, End,
            PageDown, Right, Left, Down, Up, NumLock, KeypadDivide = 84, KeypadMultiply, KeypadMinus,
            KeypadPlus, KeypadEnter, Keypad1 = 89, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7,
            Keypad8, Keypad9, Keypad0, KeypadPeriod, Menu = 101, LeftControl = 224, LeftShift, LeftAlt,
            LeftCommand, RightControl, RightShift, RightAlt, RightCommand, Primary = 512, Secondary, Middle,
            PadSouth = 544, PadEast, PadWest, PadNorth, PadBack, PadGuide, PadStart, PadLeftStick,
            PadRightStick, PadLeftShoulder, PadRightShoulder, PadUp, PadDown, PadLeft, PadRight,
            PadLeftTrigger, PadRightTrigger)

// The two sticks of a game pad; right and up are positive.
ENGINE_ENUM(PadAxis, int32_t, None, LeftX, LeftY, RightX, RightY)

}  // namespace engine
