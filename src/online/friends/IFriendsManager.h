/*
 * An interface with no members beyond those of IStatic.
 */
#pragma once

#include "core/services/IStatic.h"

namespace Morvik {

class IFriendsManager : public virtual IStatic {};

}  // namespace Morvik
