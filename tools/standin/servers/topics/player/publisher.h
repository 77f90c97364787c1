// How the publisher's services write and sign.
#pragma once
#include <string>

namespace standin {
std::string Md5(const std::string& text);        // in small letters
std::string FromForm(const std::string& text);   // "a+b%26c": "a b&c"
}
