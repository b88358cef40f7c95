#pragma once

#include "Picture.h"

namespace Morvik {

// Each plays a game to what its picture in docs/pictures/ shows.
void ShowArena(Picture& picture);
void ShowCorvandel(Picture& picture);
void ShowCrowd(Picture& picture);
void ShowFarm(Picture& picture);
void ShowHero(Picture& picture);
void ShowKrv(Picture& picture);
void ShowLaunch(Picture& picture);
void ShowMerge(Picture& picture);
void ShowPellock(Picture& picture);
void ShowPlimsk(Picture& picture);
void ShowSkelvane(Picture& picture);
void ShowSkelvaneCamp(Picture& picture);
void ShowTaxi(Picture& picture);
void ShowWendrake(Picture& picture);

}  // namespace Morvik
