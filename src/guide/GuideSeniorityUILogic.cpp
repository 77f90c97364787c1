/*
 * Answers either choice with a positive toast of its own words; neither handler stores anything or
 * closes the screen.
 */
#include "guide/GuideSeniorityUILogic.h"

#include "core/doors/toasts.h"
#include "engine/lang/localise.h"

const TemplateOf<GuideSeniorityUILogic> kTemplate{"GuideSeniorityFrame"};

void GuideSeniorityUILogic::OnbtnQualifiedClick() { ShowToast(Localise("ID_Seniority_ThanksQualified"), Positive); }
void GuideSeniorityUILogic::OnbtnNoviceClick() { ShowToast(Localise("ID_Seniority_ThanksNovice"), Positive); }
