// NOTE FROM THE LEAD, replace this file but keep to it: put all functions of controls.h into `namespace draw`
// (draw::Panel, draw::Button, draw::Toggle, ...), because the widget classes of the layer above are called Widget,
// Label, Sprite, Texture, Button, Toggle, Slider, ProgressBar, InputField, Grid, Table, ScrollView, Panel. Don't use
// these names, nor `Scene`, `Clock`, `Component`, `Camera` or `Screen`, for global types or functions anywhere in
// src/engine/view.
