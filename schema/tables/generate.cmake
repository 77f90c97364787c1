# One header a record, and its columns.
layer(records ${GENERATED}/tables lang)
