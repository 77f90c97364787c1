/*
 * Ties NPGuideUILogic to the template named NPGuideFrame.
 */
#include "port/guide/NPGuideUILogic.h"

const TemplateOf<NPGuideUILogic> kTemplate{"NPGuideFrame"};
