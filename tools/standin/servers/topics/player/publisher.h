// How the publisher's services sign.
#pragma once
#include <string>

namespace standin {
std::string Md5(const std::string& text);   // in small letters
}
