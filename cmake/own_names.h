// Files that are compiled together (see layers.cmake) register what they hold under the same names: each gets its own.
#pragma once
#define OWN_NAME_(name, file) name##_##file
#define OWN_NAME(name, file) OWN_NAME_(name, file)
#define kChannel OWN_NAME(kChannel, THIS_FILE)
#define kEntries OWN_NAME(kEntries, THIS_FILE)
#define kEntry OWN_NAME(kEntry, THIS_FILE)
#define kHall OWN_NAME(kHall, THIS_FILE)
#define kOpeners OWN_NAME(kOpeners, THIS_FILE)
#define kPage OWN_NAME(kPage, THIS_FILE)
#define kReceiver OWN_NAME(kReceiver, THIS_FILE)
#define kReceivers OWN_NAME(kReceivers, THIS_FILE)
#define kStart OWN_NAME(kStart, THIS_FILE)
#define kTab OWN_NAME(kTab, THIS_FILE)
#define kTemplate OWN_NAME(kTemplate, THIS_FILE)
#define kTold OWN_NAME(kTold, THIS_FILE)
#define kWord OWN_NAME(kWord, THIS_FILE)
