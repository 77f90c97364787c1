// A service that translates, as far as clients can tell.
#pragma once

namespace httplib {
class Server;
}
namespace standin {
void OfferTranslations(httplib::Server& http);
}
