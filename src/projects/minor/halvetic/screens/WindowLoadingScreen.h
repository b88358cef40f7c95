/*
 * Gives WindowToLogin a type of its own, adding nothing.
 */
#pragma once

#include "projects/minor/WindowToLogin.h"

namespace Morvik::HALVETIC {

class WindowLoadingScreen : public WindowToLogin {};

}  // namespace Morvik::HALVETIC
