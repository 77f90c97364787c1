// What scenes ask of the place they stand in. Its light, fog and sky are one WeatherSetting (engine/world/model.h).
#pragma once

namespace EnvorimentSetter {
bool NightScene();        // lamps are lit
void SetFog(bool isOn);   // over the sea of the present scene
}
