#pragma once

#include <cstdint>
#include <string>

#include "core/services/StaticBehaviour.h"
#include "engine/maths/Vector2.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/pages/UIInstantiateMode.h"
#include "ui/windows/PanelType.h"

namespace engine {
class Canvas;
}

namespace Morvik {

class SoundGetter;
class CanvasMonoHelper;
class Instantiator;

// The UI service. It passes every message on to its subscribers and only then changes the page, so they still
// see the old one; the SetPage that follows sees the new one. It also swaps the parts of the UI: folders of
// templates that are copied below its object.
class UIMain : public StaticBehaviour, public virtual IUI {
 public:
  UIInstantiateMode mode = UIInstantiateMode::PageChanging;
  std::string pathToLoading = "UI/Parts/Loading";  // the first part; if empty, one of the next two is
  std::string pathToBase = "UI/Parts/Base";
  std::string pathToBattle = "UI/Parts/Battle";
  std::string pathToCommon = "UI/Parts/Common";  // comes with the first request for Base, and stays
  Ref<engine::Canvas> canvas;
  Ref<CanvasMonoHelper> monoHelper;
  Ref<engine::Transform> root;
  int32_t trailEffect = -1;  // the effect that follows the finger
  Ref<SoundGetter> soundEscClick;

  Morvik::StaticType StaticType() override { return StaticType::UI; }
  void Reaction(Message message, const Params& parameters) override;

  Page LastPage() override { return lastPage_; }
  PanelType CurrentPanel() override { return hasWarning_ ? PanelType::Warning : currentPanel_; }
  engine::Transform* Root() override { return root ? root.Get() : transform; }
  Page CurrentPage() override { return currentPage_; }
  float K() override;
  UTResolutionParams* ResolutionParameters() override { return resParam_; }

  engine::Vector2 ReferencedResolution() const;
  engine::Canvas* Canvas() const { return canvas; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override { DeleteInstance(); }

 private:
  void SwitchTo(Page page);
  void SwitchTo(Page page, const Params& announcement);
  void RequestPage(const Params& parameters);
  Page PageToReturnTo();
  void Instantiate(const std::string& path);
  void MakeTrail();
  void MoveTrail();

  Page currentPage_ = Page::None;
  Page lastPage_ = Page::None;
  PanelType currentPanel_ = PanelType::None;
  bool hasWarning_ = false;  // over the panel
  std::string currentPath_;
  bool isCommonInstantiated_ = false;
  Ref<Instantiator> instantiator_;  // of the part at `currentPath_`
  Ref<engine::Transform> trail_;
  Ref<UTResolutionParams> resParam_;
};

}  // namespace Morvik
