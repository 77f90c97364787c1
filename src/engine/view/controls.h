// The faces of all controls. Each one only draws, into the rectangle that it is given; layout and input stay with its
// owner. Where a control has a caption of its own in the template, draw the part without one (`...Face`).
#pragma once
#include "engine/view/theme.h"

namespace view {

enum class ButtonKind { Primary, Secondary, Danger };
enum class ButtonState { Ready, Hover, Pressed, Disabled };

std::string GroupedNumber(long long number);   // 1,2345,6789

// Grounds
void DrawShadow(Canvas& canvas, const Rect& rect, float radius, float soft, float drop);
void DrawPanel(Canvas& canvas, const Rect& rect, float radius = theme::RADIUS);
void DrawSheet(Canvas& canvas, const Rect& rect);                              // a dialog's navy sheet, gold corners
void DrawDialog(Canvas& canvas, const Rect& rect, const std::string& title);   // the sheet with its title, 52 high
void DrawShade(Canvas& canvas, Colour colour = 0x03080e68);                    // darkens the screen behind a dialog
void DrawDivider(Canvas& canvas, const Rect& rect, Colour colour = theme::GOLD);   // fades out at both ends

// Buttons. A face returns the ink for its caption.
Colour DrawButtonFace(Canvas& canvas, const Rect& rect, ButtonKind kind, ButtonState state = ButtonState::Ready);
void DrawButton(Canvas& canvas, const Rect& rect, const std::string& label, ButtonKind kind,
                ButtonState state = ButtonState::Ready);
Colour DrawStartFace(Canvas& canvas, const Rect& rect, ButtonState state = ButtonState::Ready);   // starts a battle
void DrawIconButton(Canvas& canvas, const Rect& rect, const std::string& icon, bool lit = false,
                    ButtonState state = ButtonState::Ready);
void DrawRoundButton(Canvas& canvas, const Rect& rect, const std::string& icon, ButtonState state = ButtonState::Ready);
void DrawTabsFace(Canvas& canvas, const Rect& rect);   // the pill behind all tabs
void DrawTabFace(Canvas& canvas, const Rect& rect);    // the chosen one
void DrawTabs(Canvas& canvas, Rect rect, const List<std::string>& labels, int chosen);

// Values
void DrawBar(Canvas& canvas, const Rect& rect, float part, Paint fill = {theme::CYAN, theme::CYAN_LOW});
void DrawScrollBar(Canvas& canvas, const Rect& rect, float from, float size);   // parts of the length; upright or level
void DrawToggle(Canvas& canvas, const Rect& rect, bool on);
void DrawCheckBox(Canvas& canvas, const Rect& rect, bool on);
void DrawRadio(Canvas& canvas, const Rect& rect, bool on);
void DrawFieldFace(Canvas& canvas, const Rect& rect, bool focused);
void DrawDropDownFace(Canvas& canvas, const Rect& rect, bool open);
void DrawListFace(Canvas& canvas, const Rect& rect);   // behind the entries of an open drop-down
void DrawListRow(Canvas& canvas, const Rect& rect);    // the chosen entry
void DrawSpinner(Canvas& canvas, const Rect& rect, float seconds);

// Things
void DrawSlotFace(Canvas& canvas, const Rect& rect, int rarity);   // 0 = common
void DrawSlot(Canvas& canvas, const Rect& rect, const std::string& icon, int rarity, const std::string& count = {});
void DrawRedDot(Canvas& canvas, vec2 centre, int count = 0);           // 12 wide; with a number 18 high
void DrawStars(Canvas& canvas, const Rect& rect, int count, int of);   // from the left, as large as fit
void DrawCurrency(Canvas& canvas, const Rect& rect, const std::string& icon, long long amount);
void DrawTag(Canvas& canvas, const Rect& rect, const std::string& text, Paint fill, Colour ink);
float TagWidth(const std::string& text);
void DrawToast(Canvas& canvas, const Rect& rect, const std::string& icon, const std::string& text, Colour tone);

}
