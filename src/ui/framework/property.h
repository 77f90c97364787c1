// A value that widgets follow: screens which show a model that changes piece by piece keep its pieces so.
//   Property<std::string> mMapName;
//   mMapName.BindValue(*mMapLabel, &Label::text);   // once, when the screen is bound
//   mMapName.SetValue("…");                         // writes it into the label, also when it is the same again
#pragma once
#include <functional>

#include "engine/scene/component.h"

template <class V>
class Property {
 public:
  const V& Value() const { return mValue; }
  operator const V&() const { return mValue; }
  void SetValue(V value) {
    mValue = std::move(value);
    for (const Bind& bind : List<Bind>(mBinds))
      if (bind.widget) bind.write(mValue);
  }

  template <std::derived_from<Component> T, class Base>
  void BindValue(T& widget, V Base::* field) {   // once each; the widget shows the next value
    for (const Bind& bind : mBinds)
      if (bind.widget.Get() == &widget && bind.field == FieldOf(widget, field)) return;
    mBinds.push_back({&widget, FieldOf(widget, field), [&widget, field](const V& value) { widget.*field = value; }});
  }
  void UnBindValues() { mBinds.clear(); }
  void UnBindValues(Component& widget) {
    std::erase_if(mBinds, [&](auto& bind) { return bind.widget.Get() == &widget; });
  }

 private:
  struct Bind {
    Weak<Component> widget;
    const void* field;
    std::function<void(const V&)> write;
  };
  template <class T, class Base>
  static const void* FieldOf(T& widget, V Base::* field) {
    return &(widget.*field);
  }
  V mValue{};
  List<Bind> mBinds;
};
