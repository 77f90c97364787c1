# One header a module, and the codec's tables.
layer(messages ${GENERATED}/messages codec)
