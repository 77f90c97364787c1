// What a letter says. Most come as a template of the rules and values for its places.
#pragma once
#include <string>

#include "data/tables/meta_data.h"

struct StdLaboratorySkill;
namespace PROTO_EMAIL {
struct TEmail;
}
namespace PROTO_LABORATORY {
struct TTacticalManual;
}

std::string TitleOf(const PROTO_EMAIL::TEmail& mail);    // in the list
std::string SenderOf(const PROTO_EMAIL::TEmail& mail);   // its own title when nobody is known
std::string FormatEmailContent(const PROTO_EMAIL::TEmail& mail);
std::string TimeLeftOf(const PROTO_EMAIL::TEmail& mail);   // until it is deleted; empty when nobody can tell

// A tactical manual that the market sends: none in other letters.
Ref<PROTO_LABORATORY::TTacticalManual> ManualIn(const PROTO_EMAIL::TEmail& mail);
std::string NameOf(const PROTO_LABORATORY::TTacticalManual& manual);   // of the skill that it teaches
