export const kindColors = { income: '#2e9b63', expense: '#d74c4c' }
