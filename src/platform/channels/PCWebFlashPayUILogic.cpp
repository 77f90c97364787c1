// It goes by itself once the servers tell that he has paid.
#include "platform/channels/PCWebFlashPayUILogic.h"

#include "engine/widgets/controls.h"

const TemplateOf<PCWebFlashPayUILogic> kTemplate{"PCWebFlashPayFrame"};

void PCWebFlashPayUILogic::OnOpen(const Any& param) {
  const auto* code = param.TryGet<PayCode>();
  if (!code) return;
  mCode->path = code->picture;
  mCode->width = code->width;
  mCode->height = code->height;   // scaled, it can't be read
  mName->text = code->goods;
  mPrice->text = code->price;
}
